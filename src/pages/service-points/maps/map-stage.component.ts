import { Component, computed, ElementRef, inject, input, model, output, viewChild } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { Scheduler } from '@app/core/scheduler';
import { OnScreenKeyboard } from '@app/platform/on-screen-keyboard';
import { ArrowKeysDirective } from '@app/ui/directives/arrow-keys.directive';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { CardComponent } from '@app/ui/parts/card.component';
import { EmptyStateComponent } from '@app/ui/parts/empty-state.component';
import { IconButtonComponent } from '@app/ui/parts/icon-button.component';
import { IconName } from '@app/ui/parts/icons';
import { LoadingComponent } from '@app/ui/parts/loading.component';
import { NoticeComponent } from '@app/ui/parts/notice.component';
import { SearchComponent } from '@app/ui/parts/search.component';

/** "empty": there is no place to show until the user searches for one. */
export type MapState = 'loading' | 'shown' | 'empty' | 'failed';

/** What both maps look like: the map, above it a search field with suggestions, and the button that finds the user. */
@Component({
  selector: 'app-map-stage',
  imports: [
    ArrowKeysDirective,
    ButtonComponent,
    CardComponent,
    EmptyStateComponent,
    IconButtonComponent,
    LoadingComponent,
    NoticeComponent,
    SearchComponent,
    TranslatePipe,
  ],
  templateUrl: './map-stage.component.html',
  styleUrl: './map-stage.component.scss',
})
export class MapStageComponent {
  private readonly keyboard = inject(OnScreenKeyboard);
  private readonly scheduler = new Scheduler();
  private stopWaiting?: () => void;

  readonly canvas = viewChild.required<ElementRef<HTMLElement>>('canvas');

  readonly state = input.required<MapState>();
  readonly text = model.required<string>();
  readonly placeholder = input.required<string>();
  /** For how many milliseconds the typing pauses before `searched` tells the text. */
  readonly pause = input.required<number>();
  readonly suggestions = model.required<readonly string[]>();
  readonly busy = input(false);
  /** What is wrong with the search. */
  readonly problem = input<string>();
  readonly locateIcon = input<IconName>('locate');

  readonly typed = output<string>();
  readonly searched = output<string>();
  readonly confirmed = output<string>();
  /** The index of the chosen suggestion. */
  readonly chosen = output<number>();
  readonly locate = output();
  readonly retry = output();

  /** The suggestions, cut around the typed text so that it can stand out. */
  protected readonly rows = computed(() =>
    this.suggestions().map((suggestion) => {
      const from = suggestion.toLowerCase().indexOf(this.text().toLowerCase());
      const [start, end] = from < 0 ? [0, 0] : [from, from + this.text().length];
      return { before: suggestion.slice(0, start), typed: suggestion.slice(start, end), after: suggestion.slice(end) };
    }),
  );

  protected type(text: string): void {
    this.text.set(text);
    this.typed.emit(text);
    this.stopWaiting?.();
    this.stopWaiting = this.scheduler.after(this.pause(), () => this.searched.emit(text));
  }

  protected confirm(): void {
    this.endSearch();
    if (this.text().trim()) this.confirmed.emit(this.text().trim());
  }

  protected choose(index: number): void {
    this.chosen.emit(index);
    this.endSearch();
  }

  protected endSearch(): void {
    this.stopWaiting?.();
    this.suggestions.set([]);
    void this.keyboard.hide();
  }
}
