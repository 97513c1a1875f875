import { inject, Injectable } from '@angular/core';
import { ShipmentAddressResult } from '@app/core/records/address-page';
import { LaneNotices, LaneQuestion } from '@app/shared/places/lane-notices.service';
import { AddressForm } from './address-form';

/** The sanction notice and the lane alerts for this end of a shipment. */
@Injectable()
export class CountryNotices {
  private readonly form = inject(AddressForm);
  private readonly notices = inject(LaneNotices);

  /** For the country that the form opens with. What a receiver has been told already isn't shown again. */
  checkOpening(countryCd: string): void {
    const { name, shipment } = this.form.flow();
    this.check(countryCd, { sanction: !!shipment?.schedulePickup.unSanctionedClosed, alerts: name === 'to' && !!shipment?.editAddress });
  }

  check(countryCd: string, isTold?: LaneQuestion['isTold']): void {
    if (this.form.flow().shipment) this.notices.ask({ ...this.question(countryCd), isTold });
  }

  needsIndemnityLetter(): boolean {
    return this.notices.sanction()?.indemnityLetterPrinting === 'Y';
  }

  alertsByEnd(): Pick<ShipmentAddressResult, 'brevantAlertDataFrom' | 'brevantAlertDataTo'> {
    const { name, shipment } = this.form.flow();
    return {
      brevantAlertDataFrom: name === 'from' ? this.notices.alerts() : (shipment?.brevantAlertDataFrom ?? []),
      brevantAlertDataTo: name === 'to' ? this.notices.alerts() : (shipment?.brevantAlertDataTo ?? []),
    };
  }

  /** The end that is entered first hears of all lanes from its country, the second of what is new on the lane between them. */
  private question(countryCd: string): LaneQuestion {
    const { name, shipment, mexico, otherEnd } = this.form.flow();
    const sanctionsOn = name === 'to' ? countryCd : undefined;
    if (name === (mexico === 'import' ? 'to' : 'from')) return { lane: { from: countryCd }, sanctionsOn };
    const seen = name === 'to' ? shipment?.brevantAlertDataFrom : shipment?.brevantAlertDataTo;
    return { lane: { from: otherEnd?.name && otherEnd.ctryCd, to: countryCd }, sanctionsOn, seen };
  }
}
