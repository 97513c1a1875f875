/*
 * Decides in which form the chat is offered and hands a tap to ChatOpener. When the module or team
 * input changes, or an event says that settings, features or contacts may have, ChatTeams looks
 * the teams up again, and two computed values turn the result into either a row or a floating
 * bubble. Both services are provided by this component, so each button has its own teams and
 * polls, and the opener works on the same ones.
 */
import { booleanAttribute, Component, computed, effect, inject, input, untracked } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { Attempt } from '@app/core/attempt';
import { CHAT_BUTTON_INITIALIZE, EVENT_SYNCH_COMPLETE } from '@app/core/constants/channels';
import { CONTACTUS, COUNTRYSETTING, FEATURES } from '@app/core/constants/sync-module-names';
import { Globals } from '@app/core/globals/globals';
import { injectListen } from '@app/core/listen';
import { AbsoluteDragDirective } from '@app/ui/directives/absolute-drag.directive';
import { ChipComponent } from '@app/ui/parts/chip.component';
import { RowComponent } from '@app/ui/parts/row.component';
import { ChatBubbleComponent } from './chat-bubble.component';
import { ChatOpener } from './chat-opener';
import { ChatTeam } from './chat-team';
import { ChatTeams } from './chat-teams';

/** The way into the live chat: floating above a page, or as a row of a card. It shows nothing where no team serves the page. */
@Component({
  selector: 'app-chat-button',
  imports: [AbsoluteDragDirective, ChatBubbleComponent, ChipComponent, RowComponent, TranslatePipe],
  providers: [ChatOpener, ChatTeams],
  template: `
    @if (rowTeam(); as team) {
      <button appRow icon="chat" [heading]="'common_livechat' | translate" (click)="openChat(team)">
        <app-chip [tone]="team.canChat() ? 'good' : 'info'">{{
          (team.canChat() ? 'common_online' : 'common_offline') | translate
        }}</app-chip>
      </button>
    } @else if (floatingTeams().length) {
      @if (isAbsoluteDrag()) {
        <app-chat-bubble appAbsoluteDrag [class]="cssClass()" [teams]="floatingTeams()" (chosen)="openChat($event)" />
      } @else {
        <app-chat-bubble [class]="cssClass()" [teams]="floatingTeams()" (chosen)="openChat($event)" />
      }
    }
  `,
  host: { '[class.line]': '!!rowTeam()', '[class.ruled]': '!!rowTeam()' },
  styles: `
    :host {
      display: grid;
    }
  `,
})
export class ChatButtonPage {
  private readonly globals = inject(Globals);
  private readonly opener = inject(ChatOpener);
  private readonly teams = inject(ChatTeams);
  private readonly opening = new Attempt();

  readonly moduleCode = input<string>();
  readonly useIonFab = input(false, { transform: booleanAttribute });
  readonly isAbsoluteDrag = input(false, { transform: booleanAttribute });
  readonly isContactUs = input(false, { transform: booleanAttribute });
  readonly chatTeamName = input<string>();
  readonly chatWaybill = input<string>();
  readonly cssClass = input('');

  /**
   * The floating form gets no row, and in "contact us" the row gives way when there are several
   * teams. It doesn't wait for an answer: a team of unknown availability is shown as offline.
   */
  protected readonly rowTeam = computed(() => {
    const teams = this.teams.all();
    return this.useIonFab() || (this.isContactUs() && teams.length > 1) ? undefined : teams.at(0);
  });

  protected readonly floatingTeams = computed(() => {
    const hidesBusy = this.globals.generalSettings().chatAgentNotAvailableHide?.toUpperCase() === 'Y';
    // A team whose first answer is still awaited is left out, so the bubble doesn't appear as
    // offline and then change. Busy ones go too where the country's setting is "Y" or "y", while
    // closed ones stay.
    const isShown = ({ availability }: ChatTeam) => availability() !== 'unknown' && !(hidesBusy && availability() === 'busy');
    return this.useIonFab() ? this.teams.all().filter(isShown) : [];
  });

  constructor() {
    const initializeChat = () => this.teams.initializeChat(this.moduleCode(), this.chatTeamName());
    effect(() => {
      const [moduleCode, chatTeamName] = [this.moduleCode(), this.chatTeamName()];
      // Untracked, so that only the two inputs read above start this again, and not the signals
      // read during the lookup.
      void untracked(() => this.teams.initializeChat(moduleCode, chatTeamName));
    });
    const listen = injectListen();
    listen(CHAT_BUTTON_INITIALIZE, initializeChat);
    // Features and contacts too: after a change of country they may arrive later than the settings.
    listen(EVENT_SYNCH_COMPLETE, (modules) => {
      if ([COUNTRYSETTING, FEATURES, CONTACTUS].some((module) => modules.includes(module))) void initializeChat();
    });
  }

  protected openChat(team: ChatTeam): Promise<void> {
    return this.opening.run(() => this.opener.openChat(team, this.moduleCode(), this.chatWaybill()));
  }
}
