import { Directive, inject } from '@angular/core';
import { MenuController } from '@ionic/angular';

/** Keeps the side menu shut while a page is shown: the page names it among its `hostDirectives`. */
@Directive({ host: { '(ionViewDidEnter)': 'enable(false)', '(ionViewWillLeave)': 'enable(true)' } })
export class DisableSideMenu {
  private readonly menu = inject(MenuController);

  protected enable(enabled: boolean): void {
    void this.menu.enable(enabled);
    void this.menu.swipeGesture(enabled);
  }
}
