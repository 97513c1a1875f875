import { DestroyRef, inject, Injectable } from '@angular/core';
import { Latest } from '@app/core/latest';
import { ShipmentAddressResult } from '@app/core/records/address-page';
import { LaneNews, LaneNotices, LaneQuestion } from '@app/shared/places/lane-notices.service';
import { AddressForm } from './address-form';

/** The sanction notice and the lane alerts for this end of a shipment. */
@Injectable()
export class CountryNotices {
  private readonly destroyRef = inject(DestroyRef);
  private readonly form = inject(AddressForm);
  private readonly notices = inject(LaneNotices);
  private readonly latest = new Latest();
  private news: LaneNews = { alerts: [] };

  /** For the country that the form opens with. What a receiver has been told already isn't shown again. */
  checkOpening(countryCd: string): Promise<void> {
    const { name, shipment } = this.form.flow();
    return this.check(countryCd, (news) => ({
      sanction: shipment?.schedulePickup.unSanctionedClosed ? undefined : news.sanction,
      alerts: name === 'to' && shipment?.editAddress ? [] : news.alerts,
    }));
  }

  async check(countryCd: string, toShow = (news: LaneNews) => news): Promise<void> {
    const call = this.latest.next();
    if (!this.form.flow().shipment) return;
    const news = await this.notices.find(this.question(countryCd));
    if (call.aborted || this.destroyRef.destroyed) return;
    this.news = news;
    await this.notices.show(toShow(news));
  }

  needsIndemnityLetter(): boolean {
    return this.news.sanction?.indemnityLetterPrinting === 'Y';
  }

  alertsByEnd(): Pick<ShipmentAddressResult, 'brevantAlertDataFrom' | 'brevantAlertDataTo'> {
    const { name, shipment } = this.form.flow();
    return {
      brevantAlertDataFrom: name === 'from' ? this.news.alerts : (shipment?.brevantAlertDataFrom ?? []),
      brevantAlertDataTo: name === 'to' ? this.news.alerts : (shipment?.brevantAlertDataTo ?? []),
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
