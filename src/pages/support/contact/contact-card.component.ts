/*
 * Turns one contact record into what its card shows: a heading, e-mail addresses, sorted phone
 * numbers and grouped opening hours. Everything shown is computed from the inputs, so a new record
 * renews all of it without further steps. The sorting of numbers and the grouping of days are left
 * to helpers; the choice of the heading is made here. Calling and writing are offered as outputs
 * that carry a string, which leaves the action itself to the parent.
 */
import { Component, computed, inject, input, output } from '@angular/core';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import * as Contact from '@app/core/constants/contact';
import { FEATURE_CODE_CONTACTUS } from '@app/core/constants/features';
import { ContactUsDetail } from '@app/core/records/contact-us-detail';
import { transformCapitalizeCase } from '@app/core/utils/string-util';
import { OutsideLinks } from '@app/shared/links/outside-links';
import { CardComponent } from '@app/ui/parts/card.component';
import { IconComponent } from '@app/ui/parts/icon.component';
import { RowComponent } from '@app/ui/parts/row.component';
import { ChatButtonPage } from '../chat/chat-button.page';
import { WorkingHoursUtil } from '../working-hours-util';
import { phoneEntriesOf } from './contact-rules';

/**
 * The names are also the first halves of the record's field names, as in "mondayOpeningHours", and
 * their order is the order in which the hours are handed over. Both break if an entry is renamed
 * or moved.
 */
const DAYS = ['monday', 'tuesday', 'wednesday', 'thursday', 'friday', 'saturday', 'sunday'] as const;

/** Every way to reach the carrier for one category of questions. */
@Component({
  selector: 'app-contact-card',
  imports: [CardComponent, ChatButtonPage, IconComponent, RowComponent, TranslatePipe],
  templateUrl: './contact-card.component.html',
  host: { class: 'stack' },
  styles: `
    .hours {
      display: flex;
      align-items: start;
    }
    app-icon {
      color: var(--accent);
    }
    dl {
      display: grid;
      gap: 4px;
    }
    dl > div {
      display: flex;
      flex-wrap: wrap;
      align-items: baseline;
      justify-content: space-between;
      column-gap: 12px;
    }
  `,
})
export class ContactCardComponent {
  private readonly hours = inject(WorkingHoursUtil);
  private readonly translate = inject(TranslateService);
  protected readonly links = inject(OutsideLinks);
  protected readonly moduleCode = FEATURE_CODE_CONTACTUS;

  readonly contact = input.required<ContactUsDetail>();
  readonly phoneDisplay = input(true);
  readonly hideChat = input(false);
  readonly call = output<string>();
  readonly write = output<string>();

  /**
   * Drops empty entries, which would otherwise count as addresses.
   */
  protected readonly emails = computed(() => this.contact().emails.filter(Boolean));
  /**
   * The numbers come grouped by kind, customer service and technical support first and those of no
   * known kind last; within a group they keep the order of the record.
   */
  protected readonly phones = computed(() => (this.phoneDisplay() ? phoneEntriesOf(this.contact().phoneNumbers) : []));

  /**
   * Two known categories are recognised by a part of their name, whatever its case. Any other gets
   * a label key made from its name: "Billing Questions" becomes "contactus_lbl_billingquestions".
   */
  protected readonly contactType = computed(() => {
    const { category } = this.contact();
    if (category.toUpperCase().includes(Contact.CONTACTUS_GENERAL_SHIPPING)) return this.translate.instant(Contact.CONTACTUS_LBL_GSHIPPING);
    if (category.toUpperCase().includes(Contact.CONTACTUS_TECHNICAL_SUPPORT)) return this.translate.instant(Contact.CONTACTUS_LBL_TSUPPORT);
    const label = `contactus_lbl_${category.toLowerCase().replace(/\s/g, '')}`;
    const text = this.translate.instant(label);
    // A text equal to its key means that there is no translation, so the category's own name is
    // shown, capitalised, and not the raw key.
    return text === label ? transformCapitalizeCase(category) : text;
  });

  protected readonly workingDayGroup = computed(() => {
    const contact = this.contact();
    return this.hours.getWorkingDayGroup({
      workingDays: contact.workingDays,
      weekdayHours: contact.weekdayOpeningHours,
      ownHours: DAYS.map((day) => contact[`${day}OpeningHours`]),
    });
  });
}
