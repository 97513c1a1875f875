/*
 * Shows the notifications of one feed as rows that can be opened or swiped away. Reading goes
 * through initData(), which fills the signals at the start, on a message of the feed's list
 * channel and after a rebuild. Opening and deleting change the entry through the feed first and
 * then run refresh(), which rebuilds, reads again and publishes on the counter channel. Only a
 * failed read raises the error notice; the other failures are logged.
 */
import { Component, inject, input, OnInit, signal } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { Attempt } from '@app/core/attempt';
import { Events } from '@app/core/events';
import { Latest } from '@app/core/latest';
import { injectListen } from '@app/core/listen';
import { DataSets } from '@app/services/sync/data-sets';
import { CrashLog } from '@app/telemetry/crash-log';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { CardComponent } from '@app/ui/parts/card.component';
import { EmptyStateComponent } from '@app/ui/parts/empty-state.component';
import { NoticeComponent } from '@app/ui/parts/notice.component';
import { RowComponent } from '@app/ui/parts/row.component';
import { SwipeComponent } from '@app/ui/parts/swipe.component';
import { Feed, Notice } from './feed';

/** One tab of the centre, for one feed as long as it lives. A change goes to the table, the service's list and the counter, in that order. */
@Component({
  selector: 'app-notice-list',
  imports: [ButtonComponent, CardComponent, EmptyStateComponent, NoticeComponent, RowComponent, SwipeComponent, TranslatePipe],
  template: `
    @if (hasFailed()) {
      <app-notice tone="wrong">
        {{ 'common_serverError' | translate }}
        <button appButton look="link" (click)="refresh()">{{ 'common_tryAgain' | translate }}</button>
      </app-notice>
    }
    <!-- a notification with two texts in the user's language has two rows, so the id alone names no row -->
    @for (notice of notices(); track notice.id + notice.heading + notice.text) {
      <app-card rows>
        <app-swipe icon="trash" [label]="'notifycenter_delete' | translate: { heading: notice.heading }" (act)="delete(notice)">
          <button
            appRow
            [label]="notice.date"
            [heading]="notice.heading"
            [text]="notice.text"
            [icon]="notice.icon"
            [unread]="notice.isUnread"
            [chevron]="leadsOn(notice)"
            (click)="open(notice)"
          >
            @if (leadsOn(notice)) {
              <span class="unseen">{{ 'common_view' | translate }}</span>
            }
          </button>
        </app-swipe>
      </app-card>
    }
    @if (notices()?.length === 0) {
      <app-empty-state [icon]="feed().empty.icon" [heading]="feed().empty.label | translate" />
    }
  `,
  host: { class: 'stack' },
})
export class NoticeListComponent implements OnInit {
  private readonly crashLog = inject(CrashLog);
  private readonly dataSets = inject(DataSets);
  private readonly events = inject(Events);
  private readonly listen = injectListen();
  private readonly opening = new Attempt();
  private readonly reading = new Latest();

  readonly feed = input.required<Feed>();

  /** Nothing until the list has been read. */
  protected readonly notices = signal<Notice[] | undefined>(undefined);
  /**
   * Set by a failed read and cleared by the next good one. The rows read before stay, so the
   * notice can stand above them.
   */
  protected readonly hasFailed = signal(false);

  ngOnInit(): void {
    // A required input can't be read in the constructor, so the subscription waits until here. The
    // channel is looked up once, which ties the list to its first feed.
    this.listen(this.feed().listChannel, () => this.initData());
    void this.initData();
  }

  protected leadsOn({ follow, showDetails }: Notice): boolean {
    return !!(follow ?? showDetails);
  }

  /** A link is followed at once, and also when the mark can't be set. */
  protected open(notice: Notice): Promise<void> {
    // Neither call waits for the other. A failed mark is caught in markAsRead(), but a rejection
    // from follow or showDetails goes through to run().
    return this.opening.run(() => Promise.all([this.markAsRead(notice), notice.follow?.()]));
  }

  protected async delete({ id }: Notice): Promise<void> {
    try {
      await this.feed().delete(id);
    } catch (error) {
      return this.log('delete', error);
    }
    await this.refresh();
  }

  protected async refresh(): Promise<void> {
    // rebuild is called without the feed as its "this", so a feed must supply a function that
    // doesn't depend on it.
    const { rebuild, counterChannel } = this.feed();
    try {
      await rebuild();
    } catch (error) {
      return console.error('The notifications were not read anew', error);
    }
    await this.initData();
    // initData() catches its own errors, so this is published even when the new list could not be
    // read; a failed rebuild ends before it.
    this.events.publish(counterChannel);
  }

  private async markAsRead({ id, showDetails }: Notice): Promise<void> {
    try {
      await this.feed().markAsRead(id);
    } catch (error) {
      return this.log('markAsRead', error);
    }
    // Each row with this id turns read, since one notification can have two. It happens before the
    // details and the rebuild, so the user needn't wait for either to see it.
    this.notices.update((notices) => notices?.map((notice) => (notice.id === id ? { ...notice, isUnread: false } : notice)));
    await showDetails?.();
    await this.refresh();
  }

  private async initData(): Promise<void> {
    const call = this.reading.next();
    try {
      const notices = await this.feed().read();
      // Awaited inside the try: if the confirmation rejects, the empty list is not set and the
      // read counts as failed.
      if (!notices.length) await this.dataSets.confirmEmpty(this.feed().set);
      // Checked after the last await, so that an aborted call can't put its result over a newer
      // one.
      if (call.aborted) return;
      this.notices.set(notices);
      this.hasFailed.set(false);
    } catch (error) {
      this.log('read', error);
      if (!call.aborted) this.hasFailed.set(true);
    }
  }

  private log(step: 'read' | 'markAsRead' | 'delete', error: unknown): void {
    const { loggedAs } = this.feed();
    // With 'T' as the tag and 'load' as the name for read, this logs 'T:load()'.
    this.crashLog.logError(loggedAs.tag, `${loggedAs.tag}:${loggedAs[step]}()`, error);
  }
}
