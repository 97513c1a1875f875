import { Component, inject, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { Inputs } from '@app/ui/navigation/screens';
import { Overlays } from '@app/ui/navigation/overlays';
import { DrawerFrameComponent } from '@app/ui/parts/drawer-frame.component';
import { RowComponent } from '@app/ui/parts/row.component';

/** Lists the ids of a shipment's pieces; a tap anywhere closes it. */
@Component({
  selector: 'app-popover-pieces-content',
  imports: [DrawerFrameComponent, RowComponent, TranslatePipe],
  template: `
    <app-drawer-frame [heading]="'common_pieces' | translate">
      @for (id of track().pIds; track id) {
        <button appRow numeric [heading]="id" (click)="close()"></button>
      } @empty {
        <button appRow [heading]="'common_notAvailable' | translate" (click)="close()"></button>
      }
    </app-drawer-frame>
  `,
})
export class PopoverPiecesContentPage {
  private readonly overlays = inject(Overlays);

  readonly track = input.required<Inputs<'popover-pieces-content'>['track']>();

  protected close(): Promise<void> {
    return this.overlays.close('popover-pieces-content');
  }
}
