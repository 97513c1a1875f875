/*
 * Starts the app component, visits two pages in turn and checks that the first is then known as
 * the previous one.
 */
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideRouter, Router } from '@angular/router';
import { provideIonicAngular } from '@ionic/angular';
import { provideTestMedia } from '@app/testing/device-media';
import { annsPhone } from '@app/testing/signed-in';
import { PreviousUrlService } from '@app/ui/navigation/previous-url.service';
import { AppComponent } from './app.component';

@Component({ template: '' })
class AnyPage {}

describe('the app', () => {
  it('knows where the user came from before any page has asked', async () => {
    const routes = ['tracking', 'tracking-details'].map((path) => ({ path, component: AnyPage }));
    TestBed.configureTestingModule({ providers: [provideIonicAngular(), provideRouter(routes), provideTestMedia()] });
    await annsPhone();
    TestBed.createComponent(AppComponent);

    // Each navigation is awaited, so that the first has ended before the second begins.
    for (const { path } of routes) await TestBed.inject(Router).navigateByUrl(path);

    // The test itself asks for the service only here, after both navigations, so the app must have
    // had it listening earlier.
    expect(TestBed.inject(PreviousUrlService).getPreviousUrl()).toBe('/tracking');
  });
});
