/*
 * Tests the chat button as a whole, from the setting that names the teams to the chat page or
 * message that a tap leads to. The helper seeds settings, contacts and labels and stubs the
 * overlays, so that an outcome ends up in one list, led, as a path or as the markup of a message.
 * The statuses object changes what the simulated carrier answers, before or after the page opens.
 * Some tests wait for the bubble first, because a floating team stays hidden until its
 * availability is known.
 */
import { TestBed } from '@angular/core/testing';
import { TranslateService } from '@ngx-translate/core';
import { CHAT_BUTTON_INITIALIZE } from '@app/core/constants/channels';
import { Events } from '@app/core/events';
import { GeneralSettings } from '@app/core/globals/general-settings';
import { CommonService } from '@app/services/country/common.service';
import { ConsentUtils } from '@app/shared/consent/consent-utils';
import { ContactUsDao } from '@app/storage/dao/contact-us.dao';
import { FeatureDao } from '@app/storage/dao/feature.dao';
import { Analytics } from '@app/telemetry/analytics';
import { aDrawer } from '@app/testing/drawer';
import { AlertUtil, OwnMarkup } from '@app/ui/alert/alert.service';
import { Overlays } from '@app/ui/navigation/overlays';
import { contactsOf } from '../../../../carrier/data/contacts';
import { chatStatuses } from '../../../../carrier/state/chat-teams';
import { ChatButtonPage } from './chat-button.page';
import { teamsIn } from './chat-team';

const FLOATING = { moduleCode: 'Home', useIonFab: true };
const CS = 'Home^CS^trevik-cs~en~en-BE';

async function aChatButton(settings: Partial<GeneralSettings> = {}, contacts = contactsOf('BE')) {
  const phone = await aDrawer('chat-button', ChatButtonPage);
  const jrdAvailabilityRestApi = 'http://localhost/pages/chat/availability/{launchCode}';
  phone.globals.setGeneralSettings({ chatModules: CS, jrdAvailabilityRestApi, ...settings });
  await TestBed.inject(ContactUsDao).replaceAll(contacts);
  vi.spyOn(TestBed.inject(FeatureDao), 'findCountryBaseFeatureStatus').mockResolvedValue(true);
  const translate = TestBed.inject(TranslateService);
  // A key without a text here comes back as the key itself, which is why a test can look for
  // chatteam_ESS.
  translate.setTranslation('en', {
    chat_agent_notavailable_tappable: 'busy',
    chat_outOfWorkingHour_customer: 'closed',
    chat_outOfWorkingHour_technical: '{phoneNumber}|{workingHoursAll}',
    support_lbl_mon: 'Monday',
  });
  translate.use('en');

  const led: string[] = [];
  const alerts = TestBed.inject(AlertUtil);
  vi.spyOn(alerts, 'while').mockImplementation((work) => work());
  vi.spyOn(alerts, 'showAlert').mockImplementation(async (_, message) => void led.push((message as OwnMarkup).markup));
  const page = vi.spyOn(TestBed.inject(Overlays), 'page').mockImplementation(async (path) => void led.push(path));
  return { ...phone, led, page, statuses: chatStatuses(phone.carrier.state) };
}

describe('chat button', () => {
  afterEach(() => vi.useRealTimers());

  it('finds the teams of its page and language, and skips broken entries', () => {
    // The first entry matches once blanks and case are ignored. The next are in another language,
    // for another page, without a launch part and without a locale; then comes ESS, and the last
    // two are empty or a bare module. Only the first and ESS remain, and the blank inside the
    // launch code "a b" is kept.
    const setting = ' ho me ^ cs^a b~ EN~en -BE|Home^CS^x~fr~fr|Quote^CS^x~en~en|Home^CS|Home^CS^x~en~|Home^ess^e~en~en||Home';
    expect(teamsIn(setting, 'Home', 'en')).toMatchObject([
      { chatTeamName: 'CS', identifier: 'a b', localeCode: 'en-BE' },
      { chatTeamName: 'ESS', identifier: 'e', localeCode: 'en' },
    ]);
  });

  it.each([
    ['AVAILABLE_IMMEDIATELY', 'N', 'chat'],
    ['AVAILABLE', 'y', 'chat'],
    ['AVAILABLE', 'N', 'busy'],
    ['ANYTHING_ELSE', 'Y', 'busy'],
    ['OUT_OF_BUSINESS_HOURS', 'Y', 'closed'],
  ])('asks again at a tap: %s with queuing %s leads to "%s"', async (status, jrdAllowQueuing, expected) => {
    const { open, statuses, led } = await aChatButton({ jrdAllowQueuing });
    const { all, press } = await open(FLOATING);
    await vi.waitUntil(() => all('.bubble').length);
    // Set after the first poll has been answered, so a changed result can only come from the
    // question asked at the tap.
    statuses.set('trevik-cs', status);
    await press('.bubble');
    await vi.waitFor(() => expect(led).toEqual([expected]));
  });

  it('opens the chat of the tapped team with the waybill, and records that team', async () => {
    const { open, page } = await aChatButton({ chatModules: `${CS}|Home^ESS^tech team~en~en-GB` });
    const actions = vi.spyOn(TestBed.inject(Analytics), 'trackAction');
    const { all, press } = await open({ ...FLOATING, chatWaybill: '1000000002' });
    // The attribute is there only when there is a choice, so this waits until both teams have
    // answered.
    await vi.waitUntil(() => all('[aria-expanded]').length);
    await press('.bubble');
    await press('[appRow]', 'chatteam_ESS');
    await vi.waitFor(() =>
      expect(page).toHaveBeenCalledWith(
        'chat',
        expect.objectContaining({ identifier: 'tech team', wayBill: '1000000002', serviceTime: expect.stringMatching(/^Monday[^:]* \d/) }),
      ),
    );
    expect(actions).toHaveBeenCalledWith('Open Chat', expect.objectContaining({ 'vomo.chat.category': 'ESS' }));
  });

  it('shows the backend’s phone number and hours as text, never as markup', async () => {
    const [, technical] = contactsOf('BE');
    const odd = { workingDays: 'Mon', chatWeekdayHours: '<b>8', chatSaturdayHours: '', chatSundayHours: '' };
    const contact = { ...technical, ...odd, phoneNumbers: [{ phoneNumber: '1"><i>', description: '' }] };
    const { open, statuses, led } = await aChatButton({ chatModules: 'Home^ESS^e~en~en' }, [contact]);
    statuses.set('e', 'OUT_OF_BUSINESS_HOURS');
    await (await open(FLOATING)).press('.bubble');
    // The address is percent-encoded while the visible text is escaped, and the only line break
    // comes from the comma after the group of hours.
    await vi.waitFor(() => expect(led).toEqual(['<a dir="ltr" href="tel:1%22%3E%3Ci%3E">1&quot;>&lt;i></a>|Monday &lt;b>8<br/>']));
  });

  it('opens no chat when the consent is refused', async () => {
    const { open, led } = await aChatButton();
    const consent = vi.spyOn(TestBed.inject(ConsentUtils), 'validateAndTriggerUserConsent');
    // The first tap is refused and the second allowed, so a single chat in led proves that the
    // refusal opened none.
    consent.mockResolvedValueOnce(false).mockResolvedValueOnce(true);
    const { press } = await open(FLOATING);
    await press('.bubble');
    await vi.waitFor(() => expect(consent).toHaveBeenCalledOnce());
    await press('.bubble');
    await vi.waitFor(() => expect(led).toEqual(['chat']));
  });

  it('polls once a minute however often it is rebuilt, hides a busy team where wanted, and stops when it goes', async () => {
    const { open, statuses } = await aChatButton({ chatAgentNotAvailableHide: 'y' });
    const asked = vi.spyOn(TestBed.inject(CommonService), 'getJrdAvailability');
    // Only intervals are faked, so the page's other asynchronous work goes on in real time.
    vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] });
    const { all } = await open(FLOATING);
    await vi.waitUntil(() => all('.bubble').length);
    TestBed.inject(Events).publish(CHAT_BUTTON_INITIALIZE);
    TestBed.inject(Events).publish(CHAT_BUTTON_INITIALIZE);
    // The first build asks once. Of the two rebuilds, the second overtakes the first before it can
    // ask, which makes two questions and not three.
    await vi.waitUntil(() => asked.mock.calls.length === 2 && all('.bubble').length);

    statuses.set('trevik-cs', 'BUSY');
    // One tick adds one question, the third, though the teams were built three times: the earlier
    // polls are gone.
    vi.advanceTimersByTime(60_000);
    await vi.waitFor(() => expect(all('.bubble')).toEqual([]));
    TestBed.resetTestingModule();
    vi.advanceTimersByTime(60_000);
    // The second minute passes after the page is destroyed, so the count stays at three.
    expect(asked).toHaveBeenCalledTimes(3);
  });
});
