/*
 * Follows the way into the billing portal in three parts: the sign-in form, the window that goes
 * on to a waiting invoice link, and the page that hands over to that window. The sign-in runs
 * against the simulated carrier, and spies show what was sent, opened or told. The window is
 * tested with faked timeouts, because it visits the link only after a delay. The last part takes
 * the network away and brings it back.
 */
import { TestBed } from '@angular/core/testing';
import { BrowserWindow } from '@app/platform/browser/browser-window';
import { InAppBrowser } from '@app/platform/browser/in-app-browser';
import { SignInService } from '@app/services/account/sign-in.service';
import { BillingPortal } from '@app/shared/billing/billing-portal';
import { aDrawer } from '@app/testing/drawer';
import { fieldsOn } from '@app/testing/places';
import { annsPhone } from '@app/testing/signed-in';
import { aStep } from '@app/testing/step';
import { Overlays } from '@app/ui/navigation/overlays';
import { CarrierOptions } from '../../../../carrier/carrier';
import { InvoraLoginPage } from './invora-login.page';
import { InvoraPage } from './invora.page';
import { PortalWindow } from './portal-window';

const ANN = 'ann@trevik.example';
const PASSWORD = 'Trevik-2026';
const SIGN_ON = 'https://invora.trevik.example/sso';
const INVOICE = 'https://invora.trevik.example/invoice/1';

describe('the sign-in to the billing portal', () => {
  async function aSignIn(options?: CarrierOptions) {
    const page = await aStep('invora-login', InvoraLoginPage, options);
    const popover = vi.fn();
    // Replaced before the page is entered. Refused sign-ins are shown through it, so the tests
    // read the reason from its arguments.
    Object.assign(TestBed.inject(Overlays), { popover });
    await page.enter();
    const fields = fieldsOn(page.screen);
    // The sign-in request is only watched and still reaches the simulated carrier, while the
    // launch of the portal is replaced, so nothing is opened.
    return {
      ...page,
      fields,
      popover,
      asked: vi.spyOn(TestBed.inject(SignInService), 'invoraSSOLogin'),
      portal: vi.spyOn(TestBed.inject(BillingPortal), 'launchIFrameInvora').mockResolvedValue(),
      signIn: async (email: string, password: string) => {
        await fields.type('contactus_email', email);
        await fields.type('registration_password', password);
        await page.tap('app-button-bar button');
      },
    };
  }

  it.each(['Y', 'y'])('leaves the page for the portal, with the encryption setting "%s"', async (invoraEncryption) => {
    const { asked, globals, portal, signIn, went } = await aSignIn();
    globals.setNotificationSettings({ invoraEncryption });
    // Typed with blanks around it and capitals; the request below must carry the plain ANN.
    await signIn(' Ann@Trevik.example ', PASSWORD);

    await vi.waitFor(() => expect(portal).toHaveBeenCalledWith(expect.stringContaining('/pages/billing-portal?token=')));
    expect(went).toEqual([{ to: 'back' }]);
    const sent = asked.mock.calls[0][0]!;
    expect(sent).toMatchObject({ email: ANN, languageCode: 'en', countryCode: 'BE' });
    expect(sent.password === PASSWORD && sent.iv === '').toBe(invoraEncryption !== 'Y');
  });

  it('opens the portal although the preferences could not be fetched', async () => {
    // The failed request must not hold up the portal. It shows in the one analytics event, whose
    // status is FAIL.
    const { actions, portal, signIn } = await aSignIn({ faults: { 'registration/invoraUserCommPreferences': 'outage' } });
    await signIn(ANN, PASSWORD);
    await vi.waitFor(() => expect(portal).toHaveBeenCalled());
    expect(actions).toHaveBeenCalledExactlyOnceWith('Login Invora', expect.objectContaining({ 'vomo.invora.login.status': 'FAIL' }));
  });

  // In each case exactly one field is empty, so exactly one message is expected.
  it.each([
    [ANN, ''],
    ['', PASSWORD],
  ])('sends nothing for "%s" and "%s"', async (email, password) => {
    const { asked, fields, signIn } = await aSignIn();
    await signIn(email, password);
    await vi.waitFor(() => expect(fields.errors()).toEqual(['field_errormessage_extension']));
    expect(asked).not.toHaveBeenCalled();
  });

  // A malformed address is refused with the same type as a wrong password; the other two accounts
  // each have a type of their own. In all four cases the page stays where it is.
  it.each([
    ['ann@', PASSWORD, 'invoraLoginInvalid'],
    [ANN, 'wrong', 'invoraLoginInvalid'],
    ['blocked@trevik.example', PASSWORD, 'temporaryBlocked'],
    ['lukas@trevik.example', PASSWORD, 'invoraNoLink'],
  ])('refuses %s with "%s" as %s', async (email, password, displayType) => {
    const { popover, signIn, went } = await aSignIn();
    await signIn(email, password);
    await vi.waitFor(() => expect(popover).toHaveBeenCalledWith('invora-invalid-signin', { displayType }));
    expect(went).toEqual([]);
  });

  it('does not blame the password for an outage', async () => {
    const { popover, signIn, told } = await aSignIn({ faults: { 'registration/invoraLoginURL': 'outage' } });
    await signIn(ANN, PASSWORD);
    // An outage is told as a server error in an alert, and the popover for refused sign-ins stays
    // closed.
    await vi.waitFor(() => expect(told).toEqual([['invora_errorSignIn', 'common_serverError']]));
    expect(popover).not.toHaveBeenCalled();
  });
});

describe('the window of the billing portal', () => {
  // openWith replaces the timeout functions, and without this the replacement would last into the
  // tests that follow.
  afterEach(() => vi.useRealTimers());

  async function openWith(link: string, owner?: string) {
    const { currentUser, tempData } = (await annsPhone()).globals;
    // Without an owner the waiting link belongs to the signed-in user; any other id makes it
    // somebody else's.
    tempData.userId.set(owner ?? currentUser().userId);
    const window = new BrowserWindow(() => new Promise(() => undefined));
    // The window is sent to the link by a script passed to run, so this spy shows whether it went
    // anywhere, and where.
    const run = vi.spyOn(window, 'run');
    vi.spyOn(TestBed.inject(InAppBrowser), 'open').mockReturnValue(window);
    // These three signals describe the waiting link and must be set before open is called, since
    // open uses them up.
    tempData.invoraURL.set(link);
    tempData.needToInvoraURL.set(true);
    tempData.pushType.set('INVORA');
    // Faked only now, so that signing in ran on real time, but before open starts its delay.
    // Nothing else is faked.
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
    // Not awaited, so a test can move the clock or close the window while the call is still
    // running.
    void TestBed.inject(PortalWindow).open(SIGN_ON);
    return { run, tempData, window };
  }

  it('keeps the invoice of another user closed', async () => {
    const { run, tempData } = await openWith(INVOICE, 'somebody else');
    // Goes beyond the five seconds, so a visit that was merely late would show. The link is
    // dropped although it was not used.
    await vi.advanceTimersByTimeAsync(6000);
    expect(run).not.toHaveBeenCalled();
    expect(tempData.invoraURL()).toBeUndefined();
  });

  it('uses up the link that waits, and goes there after five seconds', async () => {
    const { run, tempData } = await openWith(`${INVOICE}#');alert(1)//\\`);
    // Read before the clock moves: the link is used up on opening, not on the visit.
    expect([tempData.invoraURL(), tempData.needToInvoraURL(), tempData.pushType()]).toEqual([undefined, false, undefined]);
    // Marks the edge of the delay: nothing happens after 4999 milliseconds, and one more brings
    // the single visit.
    await vi.advanceTimersByTimeAsync(4999);
    expect(run).not.toHaveBeenCalled();
    await vi.advanceTimersByTimeAsync(1);
    // The address arrives as a quoted string in the script. Each pair of backslashes in these
    // literals stands for one, so the link ends in one backslash and the script holds two. Quote
    // mark and bracket thus remain part of the address.
    expect(run).toHaveBeenCalledExactlyOnceWith(`location.href = "${INVOICE}#');alert(1)//\\\\";`);
  });

  it('goes nowhere when it was closed meanwhile', async () => {
    const { run, window } = await openWith(INVOICE);
    // Ends the window before the delay is over. The full five seconds still pass afterwards, so a
    // timer left running would be noticed.
    window.end('closeDialog');
    await vi.advanceTimersByTimeAsync(5000);
    expect(run).not.toHaveBeenCalled();
  });

  // Scheme and whole host have to match. The third address begins with the right host but goes on
  // after it, in the fourth that host is only the user part before the @, and the fifth has the
  // portal's origin but the scheme blob.
  it.each([
    'javascript:alert(1)',
    'http://invora.trevik.example/invoice/1',
    'https://invora.trevik.example.elsewhere.example/',
    'https://invora.trevik.example@elsewhere.example/',
    'blob:https://invora.trevik.example/1',
  ])('never goes to %s', async (link) => {
    const { run } = await openWith(link);
    await vi.advanceTimersByTimeAsync(5000);
    expect(run).not.toHaveBeenCalled();
  });
});

describe('the page that leads to the billing portal', () => {
  it('stays while the phone is offline, and hands over at the next try', async () => {
    const { device, results } = await aDrawer('invora', InvoraPage);
    const open = vi.spyOn(TestBed.inject(PortalWindow), 'open').mockResolvedValue();
    const fixture = TestBed.createComponent(InvoraPage);
    fixture.componentRef.setInput('urlDetails', SIGN_ON);
    // Taken offline before the page is entered, so the attempt made on arrival is the one that
    // fails.
    device.network.go('none');
    // Called by hand, since a fixture created this way isn't entered through Ionic's navigation.
    fixture.componentInstance.ionViewDidEnter();
    await fixture.whenStable();
    expect([open.mock.calls, results]).toEqual([[], []]);

    device.network.go('wifi');
    (fixture.nativeElement as HTMLElement).querySelector<HTMLElement>('app-empty-state button')?.click();
    // Read without waiting, so the hand-over has to happen within the click. The drawer then ends
    // once, without a value.
    expect([open.mock.calls, results]).toEqual([[[SIGN_ON]], [undefined]]);
  });
});
