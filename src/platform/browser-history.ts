import { PathLocationStrategy } from '@angular/common';
import { Injectable } from '@angular/core';

const START = '/splash';

/**
 * Makes a browser's back button work like a phone's, which first closes what lies above the page. Whatever page is open, it is the same
 * entry in the browser's history, and below it lies one for the start. Whoever goes back to that has pressed the button: the browser
 * returns at once, and what the button does is up to whoever listens with `AppLife.onBack`.
 */
@Injectable({ providedIn: 'root' })
export class BrowserHistory extends PathLocationStrategy {
  private isPressed = false;
  private isLeaving = false;

  override pushState(state: object, title: string, url: string, query: string): void {
    if (isPage() || url === START) super.replaceState({ ...state, isPage: isPage() }, title, url, query);
    else super.pushState({ ...state, isPage: true }, title, url, query);
  }

  override replaceState(state: object, title: string, url: string, query: string): void {
    this.pushState(state, title, url, query);
  }

  /** The router never hears of it: the back button tells where to go. */
  override onPopState(): void {
    addEventListener('popstate', () => this.take());
  }

  /** Lets the next press leave the app, if it comes in time. */
  letGo(milliseconds: number): void {
    this.isLeaving = true;
    history.back();
    setTimeout(() => {
      this.isLeaving = false;
      if (!isPage()) history.forward();
    }, milliseconds);
  }

  private take(): void {
    if (this.isLeaving) return;
    if (!isPage()) {
      this.isPressed = true;
      history.forward();
    } else if (this.isPressed) {
      this.isPressed = false;
      document.dispatchEvent(new Event('backbutton'));
    }
  }
}

function isPage(): boolean {
  return !!(history.state as { isPage?: boolean } | null)?.isPage;
}
