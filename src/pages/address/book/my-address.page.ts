/*
 * Shows the user's own addresses and the contacts in two tabs, the contacts with a favourites
 * filter and a search. One signal holds everything read from the phone's table; the rows are
 * computed from it together with the tab, the chosen list and the search text, so a change of any
 * of them updates the rows. The first read runs as a look-up, and later ones follow events that
 * tell of a changed book or a finished sync. What a tap on an entry does depends on drawerHeader.
 */
import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, inject, input, linkedSignal, OnInit, signal } from '@angular/core';
import { IonContent } from '@ionic/angular';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import * as Pages from '@app/core/constants/address-pages';
import { ADOBE_SUBMODULE_MY_ADDRESS } from '@app/core/constants/analytics';
import { ACTION_ADD_ADDRESS_BOOK } from '@app/core/constants/analytics-actions';
import * as Context from '@app/core/constants/analytics-context';
import { EVENT_RELOAD_LOCATIONS, EVENT_SYNCH_COMPLETE } from '@app/core/constants/channels';
import { USERADDRESS } from '@app/core/constants/sync-module-names';
import { Globals } from '@app/core/globals/globals';
import { injectListen } from '@app/core/listen';
import { UserAddress } from '@app/core/records/user-address';
import { addressInOneLine } from '@app/core/utils/address-lines';
import { validateEmojiInput } from '@app/core/utils/string-util';
import { UserAddressDao } from '@app/storage/dao/user-address.dao';
import { ContextData } from '@app/platform/recorder';
import { Analytics } from '@app/telemetry/analytics';
import { CrashLog } from '@app/telemetry/crash-log';
import { LookUps } from '@app/ui/forms/look-ups';
import { Overlays } from '@app/ui/navigation/overlays';
import { AddressChoiceInputs, Favourites } from '@app/ui/navigation/screens/address.screens';
import { ButtonBarComponent } from '@app/ui/parts/button-bar.component';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { CardComponent } from '@app/ui/parts/card.component';
import { ChipComponent } from '@app/ui/parts/chip.component';
import { DrawerFrameComponent } from '@app/ui/parts/drawer-frame.component';
import { EmptyStateComponent } from '@app/ui/parts/empty-state.component';
import { ErrorLineComponent } from '@app/ui/parts/error-line.component';
import { IconButtonComponent } from '@app/ui/parts/icon-button.component';
import { IconComponent } from '@app/ui/parts/icon.component';
import { PageHeaderComponent } from '@app/ui/parts/page-header.component';
import { RowComponent } from '@app/ui/parts/row.component';
import { SearchComponent } from '@app/ui/parts/search.component';
import { SegmentComponent, SegmentOption } from '@app/ui/parts/segment.component';
import { SkeletonComponent } from '@app/ui/parts/skeleton.component';
import { AddressBook } from '../address-book';
import { contactsIn, holding, sortUserAddress } from './entries';

type Tab = 'myAddress' | 'otherAddress';

const COUNT_LABELS = { all: 'common_all', from: 'addressflow_favFrom', to: 'addressflow_favTo' };
/** These addresses lie in the user's country, and are most often the user's own. */
const AT_HOME: readonly unknown[] = [Pages.ADDRBOOK_SHIPMENTCREATESHIPFROM_PAGE, Pages.ADDRBOOK_SCHEDULEPICKUP_PAGE];

/** The address book. As a page it opens an entry's menu; as a drawer of the address form it closes with the entry that is tapped. */
@Component({
  selector: 'app-my-address',
  imports: [
    ButtonBarComponent,
    ButtonComponent,
    CardComponent,
    ChipComponent,
    DrawerFrameComponent,
    EmptyStateComponent,
    ErrorLineComponent,
    IconButtonComponent,
    IconComponent,
    IonContent,
    NgTemplateOutlet,
    PageHeaderComponent,
    RowComponent,
    SearchComponent,
    SegmentComponent,
    SkeletonComponent,
    TranslatePipe,
  ],
  providers: [LookUps],
  templateUrl: './my-address.page.html',
  styles: `
    app-search {
      --search-margin: 0;
    }
  `,
})
export class MyAddressPage implements OnInit {
  private readonly analytics = inject(Analytics);
  private readonly book = inject(AddressBook);
  private readonly crashLog = inject(CrashLog);
  private readonly globals = inject(Globals);
  private readonly overlays = inject(Overlays);
  private readonly table = inject(UserAddressDao);
  private readonly translate = inject(TranslateService);

  readonly drawerHeader = input<boolean>();
  readonly addressPage = input<AddressChoiceInputs['addressPage']>();
  readonly isMXWalkFlow = input<boolean>();
  readonly analyticsDataAddress = input<AddressChoiceInputs['analyticsDataAddress']>();

  /**
   * Decides both the tab to start on and whether addresses abroad are left out. With isMXWalkFlow
   * set, neither restriction applies, even for a sender or a pickup.
   */
  private readonly isForHome = computed(() => AT_HOME.includes(this.addressPage()) && !this.isMXWalkFlow());

  protected readonly addressOf = addressInOneLine;
  protected readonly tabs: SegmentOption<Tab>[] = [
    { value: 'myAddress', label: this.translate.instant('locationadd_myaddress') },
    { value: 'otherAddress', label: this.translate.instant('addrflow_otrAddress') },
  ];
  /**
   * A linkedSignal, because the inputs have no values yet while the fields are set up, and because
   * the tab must stay writable. A drawer for a receiver starts on 'otherAddress'; a drawer for a
   * sender and the page itself start on 'myAddress'. A change of those inputs would set it anew.
   */
  protected readonly tab = linkedSignal<Tab>(() => (this.drawerHeader() && !this.isForHome() ? 'otherAddress' : 'myAddress'));
  protected readonly selectedList = signal<Favourites>('all');
  protected readonly searchInput = signal('');
  /**
   * Undefined means not read yet, whereas an empty array is a book that was read and holds
   * nothing.
   */
  private readonly all = signal<UserAddress[] | undefined>(undefined);
  /** Nothing until they have been read. */
  protected readonly entries = computed(() => this.all()?.filter(({ ctryCd }) => !this.isForHome() || ctryCd === this.globals.countryCd()));
  /** A phone without any address may just not have fetched the book. */
  protected readonly reading = inject(LookUps).add({
    // The table is read in either case, but the backend is asked only when it is empty. Errors
    // aren't caught here, so that the look-up learns of them and an outage doesn't pass for an
    // empty book.
    loader: async () => {
      if (!(await this.table.verifyUserAddressDataExist())) await this.book.fetch();
      await this.initData();
    },
  });

  protected readonly searchInputEntryError = computed(() => validateEmojiInput(this.searchInput()));
  /**
   * An empty text switches the search off. On the tab of own addresses and while the input has an
   * error, the list therefore stays whole instead of running empty, and the typed text is kept for
   * the way back.
   */
  protected readonly searchText = computed(() =>
    this.tab() === 'myAddress' || this.searchInputEntryError() ? '' : this.searchInput().trim(),
  );
  /**
   * The chosen list applies to contacts only, so the label says all on the user's own tab even
   * while 'from' is selected.
   */
  protected readonly countLabel = computed(() => COUNT_LABELS[this.tab() === 'myAddress' ? 'all' : this.selectedList()]);
  /**
   * Own entries need isMyAddress 'Y' and contactsIn takes the rest, so no entry is in both tabs.
   * The search runs on what the favourites filter has left: with 'to' chosen, a match marked only
   * for 'from' isn't found.
   */
  protected readonly shown = computed(() => {
    const entries = this.entries() ?? [];
    const list =
      this.tab() === 'myAddress' ? entries.filter(({ isMyAddress }) => isMyAddress === 'Y') : contactsIn(entries, this.selectedList());
    return sortUserAddress(holding(list, this.searchText()));
  });

  constructor() {
    const listen = injectListen();
    // Reading the table again is enough, because AddressBook publishes this event after it has
    // changed the table.
    listen(EVENT_RELOAD_LOCATIONS, () => this.initData());
    listen(EVENT_SYNCH_COMPLETE, async (modules) => {
      // A sync that didn't include the addresses can't have changed them, so it causes no read.
      if (modules.includes(USERADDRESS)) await this.initData();
    });
  }

  /**
   * Not done in the constructor, because context() reads an input that has its value only by now.
   */
  ngOnInit(): void {
    this.analytics.trackState(ADOBE_SUBMODULE_MY_ADDRESS, this.context());
  }

  protected async chooseAddress(entry: UserAddress): Promise<void> {
    // Tracked before the drawer closes or the menu opens, while the tab is still the one that was
    // tapped in.
    this.triggerAnalyticsAction();
    // Closing with the entry hands it to the opener of the drawer; the page has no opener that
    // waits for one.
    if (this.drawerHeader()) await this.overlays.close('my-address', entry);
    else await this.overlays.drawer('selected-address-popover', { addressItem: entry });
  }

  protected async addNewAddress(): Promise<void> {
    // The new address is of the kind that the open tab lists. The drawer's answer isn't used here,
    // as the list changes only when an event causes a new read.
    const addressType = this.tab() === 'myAddress' ? Pages.ADDRBOOK_TYPE_ADDRESSBOOK_PA : Pages.ADDRBOOK_TYPE_ADDRESSBOOK_SA;
    await this.overlays.drawer('add-address-new', { addressPage: Pages.ADDRBOOK_TYPE_ADDRESSBOOK, addressType });
  }

  protected async openFilter(): Promise<void> {
    // Counts after the country filter but before the search. The lists can overlap: three contacts
    // marked from, to and both give 3 for all and 2 for each of the others.
    const count = (list: Favourites) => contactsIn(this.entries() ?? [], list).length;
    const data = { all: count('all'), from: count('from'), to: count('to'), selectedList: this.selectedList() };
    const list = await this.overlays.drawer('favourite-address-filter', { data });
    // A dismissed drawer gives nothing and leaves the choice as it was; going back to all contacts
    // arrives as 'all'.
    if (list) this.selectedList.set(list);
  }

  /**
   * The signal is set only after a successful read, so a failure keeps the entries that show. The
   * error is logged and thrown on, because the look-up would otherwise take the first read as
   * done.
   */
  private async initData(): Promise<void> {
    try {
      this.all.set(await this.table.getUserAddress());
    } catch (error) {
      this.crashLog.logError('MyAddress', 'MyAddress:initData()', error);
      throw error;
    }
  }

  private triggerAnalyticsAction(): void {
    const { createShipmentMode, locationType } = this.analyticsDataAddress() ?? {};
    const { MYADDRESS, OTHERADDRESS } = Context.CTX_ADDRESS_TYPE_OPTIONS;
    // Sent as a pair or not at all: when either value is missing, the condition below is falsy and
    // spreading it adds no keys.
    const modes = { [Context.CTX_CREATE_SHIPMENT_MODE]: createShipmentMode, [Context.CTX_SHIPPING_ADDRESS_MODE]: locationType };
    this.analytics.trackAction(ACTION_ADD_ADDRESS_BOOK, {
      ...this.context(),
      [Context.CTX_PICKUP_ADDRESS_ADD_METHOD]: Context.CTX_PICKUP_ADDRESS_ADD_METHOD_OPTION.ADDRESSBOOK,
      [Context.CTX_ADDRESS_TYPE]: this.tab() === 'myAddress' ? MYADDRESS : OTHERADDRESS,
      ...(createShipmentMode && locationType && modes),
    });
  }

  /**
   * Shared by the page's state and its action, so both report the same module. Without
   * analyticsDataAddress the module is undefined.
   */
  private context(): ContextData {
    return {
      [Context.CTX_DATA_MODULE]: this.analyticsDataAddress()?.fromModule,
      [Context.CTX_DATA_SUB_MODULE]: ADOBE_SUBMODULE_MY_ADDRESS,
    };
  }
}
