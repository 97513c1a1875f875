/*
 * Draws the round button and, where there is a choice, the list that unfolds from it, and reports
 * the picked team to its parent. A press closes an open list, picks a sole team at once or opens
 * the list. The list signal holds both the open state and the direction, so clearing it is all
 * that closing takes. Picking, Escape and a press elsewhere clear it.
 */
import { Component, computed, ElementRef, inject, input, output, signal } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { CardComponent } from '@app/ui/parts/card.component';
import { ChipComponent } from '@app/ui/parts/chip.component';
import { IconComponent } from '@app/ui/parts/icon.component';
import { RowComponent } from '@app/ui/parts/row.component';
import { ChatTeam } from './chat-team';

/** The round chat button in a page's corner. With several teams it opens a list of them. */
@Component({
  selector: 'app-chat-bubble',
  imports: [CardComponent, ChipComponent, IconComponent, RowComponent, TranslatePipe],
  template: `
    <button
      #bubble
      type="button"
      class="bubble"
      [class.closed]="!canChat()"
      [attr.aria-expanded]="hasChoice() ? !!list() : null"
      (click)="press()"
    >
      <app-icon [name]="list() ? 'close' : 'chat'" [size]="24" />
      <span class="unseen">{{ 'common_livechat' | translate }} ({{ (canChat() ? 'common_online' : 'common_offline') | translate }})</span>
    </button>
    @if (list(); as opens) {
      <app-card rows [class]="opens">
        @for (team of teams(); track team) {
          <button appRow [heading]="'chatteam_' + team.chatTeamName | translate" (click)="bubble.focus(); choose(team)">
            <app-chip [tone]="team.canChat() ? 'good' : 'info'">
              {{ (team.canChat() ? 'common_online' : 'common_offline') | translate }}
            </app-chip>
          </button>
        }
      </app-card>
    }
  `,
  host: { '(keydown.escape)': 'list.set(undefined)', '(document:pointerdown)': 'closeFromOutside($event)' },
  styleUrl: './chat-bubble.component.scss',
})
export class ChatBubbleComponent {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  readonly teams = input.required<readonly ChatTeam[]>();
  readonly chosen = output<ChatTeam>();

  /** Which way the open list unfolds: towards the middle of the screen, since the button can be dragged to any edge. */
  protected readonly list = signal<{ down: boolean; right: boolean } | undefined>(undefined);
  protected readonly hasChoice = computed(() => this.teams().length > 1);
  protected readonly canChat = computed(() => this.teams().some((team) => team.canChat()));

  protected press(): void {
    if (this.list()) return this.list.set(undefined);
    // The parent must pass at least one team, since an empty list has no first one to pick.
    if (!this.hasChoice()) return this.choose(this.teams()[0]);
    const { x, y, width } = this.element.getBoundingClientRect();
    // In a window of 400 by 800, a button 56 wide at x 330 and y 700 gives down false, as 700 is
    // not less than 400, and right false, as its middle at 358 is past 200: the list opens up and
    // to the left.
    this.list.set({ down: y < innerHeight / 2, right: x + width / 2 < innerWidth / 2 });
  }

  protected choose(team: ChatTeam): void {
    this.list.set(undefined);
    this.chosen.emit(team);
  }

  protected closeFromOutside(event: Event): void {
    // The list is inside the host, so a press on a team doesn't close it before the click arrives.
    if (!event.composedPath().includes(this.element)) this.list.set(undefined);
  }
}
