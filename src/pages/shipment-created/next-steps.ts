import { inject, Injectable } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { Attempt } from '@app/core/attempt';
import { ADOBE_SUBMODULE_SHIPMENT_CREATION_DROPOFF as SUB_MODULE } from '@app/core/constants/analytics';
import * as Actions from '@app/core/constants/analytics-actions';
import * as Context from '@app/core/constants/analytics-context';
import { SHIPMENTCREATION_LOKRAFROM_SHIPMENTCREATED } from '@app/core/constants/locator';
import { PAGE_FROMME } from '@app/core/constants/page-markers';
import { SHIPMENTCREATE_DIGITALCUSTOMINVOICELABEL } from '@app/core/constants/shipment-documents';
import { failureCode } from '@app/core/failure';
import { RatesData } from '@app/core/records/rates';
import { formatShippingDate } from '@app/core/utils/date-convert';
import dayjs from '@app/core/utils/dayjs';
import { Calendar } from '@app/platform/calendar';
import { CacheService } from '@app/services/country/cache.service';
import { ServicePointLocatorUtil } from '@app/shared/places/service-point-locator-util';
import { nearSender } from '@app/shared/shipment/near-sender';
import { injectStepAnalytics } from '@app/shared/shipment/step-analytics';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { Navigator } from '@app/ui/navigation/navigator';
import { CreatedShipment, ShownShipment } from './created-shipment';

const REMINDER_MINUTES = [30, 10];

/** What the user can do next with a created shipment. */
@Injectable()
export class NextSteps {
  private readonly alerts = inject(AlertUtil);
  private readonly cache = inject(CacheService);
  private readonly calendar = inject(Calendar);
  private readonly created = inject(CreatedShipment);
  private readonly locator = inject(ServicePointLocatorUtil);
  private readonly navigator = inject(Navigator);
  private readonly translate = inject(TranslateService);
  private readonly analytics = injectStepAnalytics(SUB_MODULE, this.created.isClick);
  private readonly addingToCalendar = new Attempt();
  private readonly openingSummary = new Attempt();

  trackState(): void {
    this.analytics.trackState(SUB_MODULE, this.context());
  }

  /** The days on which a service point takes the shipment. */
  addToCalendar(shipment: ShownShipment): Promise<void> {
    const { shipmentCreationDate = '' } = shipment.shipmentCreationData;
    return this.remind(shipment, 'walkflow_calendarTitle', formatShippingDate(shipmentCreationDate), this.created.dropOffDay());
  }

  /** The hours in which the courier comes. */
  addToCalendarSchedule(shipment: ShownShipment): Promise<void> {
    const { puDate, readyTime, closeTime } = shipment.shipmentCreationData;
    return this.remind(shipment, 'clickflow_calendarTitle', `${puDate}T${readyTime}`, `${puDate}T${closeTime}`);
  }

  findAServicePoint({ ratesDTOData: rates, getQR }: ShownShipment): Promise<void> {
    const sender = rates.fromLocObj;
    this.trackAction(Actions.ACTION_SHIPMENT_CREATED_CLICK_FIND_A_SERVICE_POINT);
    return this.locator.openForShipment({
      ...nearSender(rates),
      pageType: SHIPMENTCREATION_LOKRAFROM_SHIPMENTCREATED,
      countryNm: this.cache.getCountryNameByCode(sender.ctryCd) ?? sender.ctryNm,
      labelfree: getQR,
    });
  }

  async scheduleAPickup({ stored, shipmentCreationData: { shipmentId = '' } }: ShownShipment): Promise<void> {
    if (!stored) return;
    this.trackAction(Actions.ACTION_SHIPMENT_CREATED_CLICK_SCHEDULE_A_PICKUP);
    await this.navigator.forward('/schedule-pickup-dtm', {
      shipmentData: stored,
      wayBillNo: shipmentId,
      hasAccount: false,
      pageType: PAGE_FROMME,
    });
  }

  viewShipmentSummary(shipment: ShownShipment): Promise<void> {
    return this.openingSummary.run(async () => {
      const listed = this.created.listed();
      const digitalInvoices = shipment.shipmentCreationData.shipmentAttachments.findLast(
        ({ fileName }) => fileName === SHIPMENTCREATE_DIGITALCUSTOMINVOICELABEL,
      );
      if (listed) await this.alerts.while(() => this.loadCurrencies(shipment.ratesDTOData));
      await this.navigator.forward('/shipment-creation-reviewshipment', {
        ...shipment,
        fromDropOff: true,
        fromFromMe: !!listed,
        fromZorbin: !!listed?.fromZorbin,
        isPendingPickup: !!listed && this.created.isPendingPickup(),
        isDigitalCustomInvoices: !!digitalInvoices,
        digitalCustomInvoicesDocId: digitalInvoices?.documentId ?? '',
        digitalCustomInvoicesFileName: digitalInvoices?.fileName ?? '',
      });
    });
  }

  /** A stored shipment can be changed from its summary, which needs a list that isn't stored with it. */
  private async loadCurrencies({ fromLocObj }: RatesData): Promise<void> {
    await this.cache
      .initCurrencyListByCountryCode(fromLocObj.ctryCd)
      .catch((error: unknown) => console.error('The currencies were not loaded:', failureCode(error)));
  }

  private remind({ ratesDTOData }: ShownShipment, title: string, start: string, end: string): Promise<void> {
    return this.addingToCalendar.run(async () => {
      this.trackAction(Actions.ACTION_SHIPMENT_CREATED_CLICK_ADD_TO_CALENDAR);
      const event = {
        title: this.translate.instant(title),
        location: ratesDTOData.fromLocObj.ctryNm ?? '',
        start: dayjs(start).toDate(),
        end: dayjs(end).toDate(),
        reminders: REMINDER_MINUTES,
      };
      await this.calendar.add(event).catch((error: unknown) => console.error('The calendar took no event', error));
    });
  }

  private trackAction(name: string): void {
    this.analytics.trackAction(name, this.context());
  }

  /** The list doesn't know how a shipment is labelled: what is opened from there always counts as "LABEL". */
  private context() {
    const { PICKUP, DROPOFF } = Context.CTX_SHIPPING_METHOD_OPTIONS;
    const { LABEL, LABEL_LESS } = Context.CTX_SHIPPING_LABEL_TYPE_OPTIONS;
    return {
      [Context.CTX_DATA_NAVIGATE_FROM]: Context.CTX_DATA_NAVIGATE_FROM_OPTIONS.HOMEPAGE,
      [Context.CTX_SHIPPING_METHOD]: this.created.isSchedulepickup() ? PICKUP : DROPOFF,
      [Context.CTX_SHIPPING_LABEL_TYPE]: !this.created.fromFromMe() && this.created.shipment()?.getQR ? LABEL_LESS : LABEL,
    };
  }
}
