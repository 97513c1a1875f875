import { Component, computed, inject, signal } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { Latest } from '@app/core/latest';
import { ServicePoint, ServicePointsGroupData } from '@app/core/records/service-point';
import { addressInOneLine } from '@app/core/utils/address-lines';
import { transformTitleCase, validateEmojiInput } from '@app/core/utils/string-util';
import { OnScreenKeyboard } from '@app/platform/on-screen-keyboard';
import { ServicePointListsService } from '@app/services/places/service-point-lists.service';
import { ArrowKeysDirective } from '@app/ui/directives/arrow-keys.directive';
import { ListPartDirective } from '@app/ui/directives/list-part.directive';
import { LookUps } from '@app/ui/forms/look-ups';
import { Overlays } from '@app/ui/navigation/overlays';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { DrawerFrameComponent } from '@app/ui/parts/drawer-frame.component';
import { EmptyStateComponent } from '@app/ui/parts/empty-state.component';
import { ErrorLineComponent } from '@app/ui/parts/error-line.component';
import { IconButtonComponent } from '@app/ui/parts/icon-button.component';
import { RowComponent } from '@app/ui/parts/row.component';
import { SearchComponent } from '@app/ui/parts/search.component';
import { SkeletonComponent } from '@app/ui/parts/skeleton.component';
import { ALL_STATES } from './all-states';

/** The service points of each state, in the order of the states. */
type Groups = readonly ServicePoint[][];

const ROWS_A_PART = 20;

const groupsOf = ({ servicePointsGroup }: ServicePointsGroupData): Groups =>
  servicePointsGroup.map((group) => group.servicePointDetailsList);
const stateOf = (group: ServicePoint[]): string => group[0].state ?? '';

/** Picks one of the stored service points of the user's country, with a search and a filter by state. */
@Component({
  selector: 'app-select-service-point-drawer',
  imports: [
    ArrowKeysDirective,
    ButtonComponent,
    DrawerFrameComponent,
    EmptyStateComponent,
    ErrorLineComponent,
    IconButtonComponent,
    ListPartDirective,
    RowComponent,
    SearchComponent,
    SkeletonComponent,
    TranslatePipe,
  ],
  providers: [LookUps],
  templateUrl: './select-service-point-drawer.page.html',
  styles: `
    .part {
      --row-bleed: 0px;

      margin-inline: -20px;
    }
  `,
})
export class SelectServicePointDrawerPage {
  private readonly keyboard = inject(OnScreenKeyboard);
  private readonly lists = inject(ServicePointListsService);
  private readonly overlays = inject(Overlays);
  private readonly latestSearch = new Latest();

  protected readonly stored = inject(LookUps).add({
    loader: async () => groupsOf(await this.lists.getCountryServicePointListingOffline()),
  });
  /** Nothing while no search is applied. */
  private readonly searched = signal<Groups | undefined>(undefined);
  protected readonly groups = computed(() => this.searched() ?? this.stored.value());
  protected readonly chosenState = signal<string | undefined>(undefined);
  protected readonly searchInput = signal('');
  protected readonly searchInputEntryError = computed(() => validateEmojiInput(this.searchInput()));

  /** A label key, or the name of the chosen state. */
  protected readonly heading = computed(() => {
    const state = this.chosenState();
    if (state !== undefined) return transformTitleCase(state);
    return this.searched() ? 'selectSvp_searchResults' : 'selectSvp_allSvp';
  });

  /** What is shown, in parts that are drawn only near the screen. */
  protected readonly parts = computed(() => {
    const state = this.chosenState();
    const points = (this.groups() ?? []).filter((group) => state === undefined || stateOf(group) === state).flat();
    return Array.from({ length: Math.ceil(points.length / ROWS_A_PART) }, (_, at) =>
      points.slice(at * ROWS_A_PART, (at + 1) * ROWS_A_PART),
    );
  });

  protected changeSearch(text: string): void {
    this.searchInput.set(text);
    if (text) return;
    this.latestSearch.next();
    this.searched.set(undefined);
    if (!this.stored.value()?.length) this.stored.reload();
  }

  protected async search(): Promise<void> {
    const call = this.latestSearch.next();
    const text = this.searchInput().trim();
    this.searchInput.set(text);
    void this.keyboard.hide();
    const isSearchable = text && !this.searchInputEntryError();
    const found = isSearchable
      ? await this.lists.getCountryServicePointListingOfflineSearch(text).then(groupsOf, () => undefined)
      : undefined;
    if (!call.aborted) this.searched.set(found);
  }

  protected async openFilter(): Promise<void> {
    const servicePointFilterList = (this.groups() ?? []).map((group) => ({
      svpCategory: stateOf(group),
      svpCount: group.length,
      svpCategorySelected: stateOf(group) === this.chosenState(),
    }));
    const row = await this.overlays.drawer('service-point-filter', { servicePointFilter: { servicePointFilterList } });
    if (row) this.chosenState.set(row.svpCategory === ALL_STATES ? undefined : row.svpCategory);
  }

  protected addressOf(point: ServicePoint): string {
    return addressInOneLine({ ...point, ctryDivNm: point.state, ctryCd: point.countryCd });
  }

  protected onClickSelectSVP(point: ServicePoint): Promise<void> {
    return this.overlays.close('select-service-point-drawer', point);
  }
}
