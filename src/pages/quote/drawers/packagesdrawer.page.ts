import { Component, computed, inject, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { Globals } from '@app/core/globals/globals';
import { Package, PackageOffer } from '@app/core/records/package';
import { PackageFormat } from '@app/shared/packages/package-format';
import { isOwnSize, measuresOf } from '@app/shared/packages/package-line';
import { PackagePictureComponent } from '@app/shared/packages/package-picture.component';
import { PackageTypes } from '@app/shared/packages/package-types';
import { RatesAccount } from '@app/shared/rates/rates-account';
import { ArrowKeysDirective } from '@app/ui/directives/arrow-keys.directive';
import { LookUps } from '@app/ui/forms/look-ups';
import { Overlays } from '@app/ui/navigation/overlays';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { DrawerFrameComponent } from '@app/ui/parts/drawer-frame.component';
import { NoticeComponent } from '@app/ui/parts/notice.component';
import { SkeletonComponent } from '@app/ui/parts/skeleton.component';

/** The package types on offer at the origin; closes with the one that is tapped. */
@Component({
  selector: 'app-packagesdrawer',
  imports: [
    ArrowKeysDirective,
    ButtonComponent,
    DrawerFrameComponent,
    NoticeComponent,
    PackagePictureComponent,
    SkeletonComponent,
    TranslatePipe,
  ],
  providers: [LookUps],
  templateUrl: './packagesdrawer.page.html',
})
export class PackagesdrawerPage {
  private readonly account = inject(RatesAccount);
  private readonly format = inject(PackageFormat);
  private readonly globals = inject(Globals);
  private readonly overlays = inject(Overlays);
  private readonly types = inject(PackageTypes);

  readonly data = input.required<PackageOffer>();

  protected readonly displayGuidedFlow = computed(() => this.globals.generalSettings().scDisplayGuidedFlow === 'Y');

  protected readonly packages = inject(LookUps).add({
    params: this.data,
    loader: async ({ params: offer }) => this.types.offered(offer, await this.account.isAccountUser()),
    defaultValue: [],
  });

  /** The size of a box and, outside Mexico, its usual weight. */
  protected factsOf(type: Package): string[] {
    if (isOwnSize(type)) return [];
    const { weight_KG } = this.data();
    const { defaultWeight } = measuresOf(type, weight_KG);
    const showsWeight = defaultWeight && this.globals.countryCd() !== 'MX';
    return [this.format.size(type, weight_KG), ...(showsWeight ? [this.format.withUnit(defaultWeight, 'weight', weight_KG)] : [])];
  }

  protected tryAgain(): void {
    this.types.refresh(this.data());
    this.packages.reload();
  }

  protected changePackage(type: Package): Promise<void> {
    return this.overlays.close('packagesdrawer', type);
  }
}
