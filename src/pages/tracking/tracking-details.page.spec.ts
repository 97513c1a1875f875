import { TestBed } from '@angular/core/testing';
import { ActivatedRoute } from '@angular/router';
import { EVENT_LAUNCH_INAPPREVIEW, EVENT_LAUNCH_INAPPREVIEW_PROMPT } from '@app/core/constants/app-constants';
import { Events } from '@app/core/events';
import { provideTestMedia } from '@app/testing/device-media';
import { annsPhone } from '@app/testing/signed-in';
import { Navigator } from '@app/ui/navigation/navigator';
import { PreviousUrlService } from '@app/ui/navigation/previous-url.service';
import { TrackingDetailsPage } from './tracking-details.page';

it.each([
  ['/tracking', ['TrackingDetails']],
  ['/side-menu/beside/tracking', ['TrackingDetails']],
  ['/side-menu/dashboard/to-me', []],
])('whoever came from %s and goes back is asked for a review by %j', async (getPreviousUrl, expected) => {
  TestBed.overrideTemplate(TrackingDetailsPage, '').configureTestingModule({
    providers: [
      provideTestMedia(),
      { provide: ActivatedRoute, useValue: { snapshot: { queryParamMap: new Map() } } },
      { provide: Navigator, useValue: { address: '/tracking-details', back: async () => true } },
      { provide: PreviousUrlService, useValue: { getPreviousUrl: () => getPreviousUrl } },
    ],
  });
  await annsPhone();
  const page = TestBed.createComponent(TrackingDetailsPage);
  const askedBy: string[] = [];
  const events = TestBed.inject(Events);
  events.subscribe(EVENT_LAUNCH_INAPPREVIEW_PROMPT, (module) => askedBy.push(module));

  page.componentInstance.ionViewDidEnter();
  events.publish(EVENT_LAUNCH_INAPPREVIEW); // the back button
  expect(askedBy).toEqual(expected);
});
