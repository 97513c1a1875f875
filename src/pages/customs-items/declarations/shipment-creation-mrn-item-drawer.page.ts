import { Component, computed, inject, input, linkedSignal } from '@angular/core';
import { applyEach, FieldTree, form } from '@angular/forms/signals';
import { TranslatePipe } from '@ngx-translate/core';
import { Attempt } from '@app/core/attempt';
import { Globals } from '@app/core/globals/globals';
import { CustomProcess, MRNItem } from '@app/core/records/declaration';
import { compilePattern } from '@app/core/utils/pattern';
import { printedNumber } from '@app/core/utils/printed-number';
import { GuidedHintComponent } from '@app/shared/shipment/guided-hint.component';
import { FORM_PARTS } from '@app/ui/forms/form-parts';
import { injectMayLeave } from '@app/ui/forms/may-leave';
import { mandatory, noEmoji, Problem, rule } from '@app/ui/forms/rules';
import { onBack } from '@app/ui/navigation/on-back';
import { Overlays } from '@app/ui/navigation/overlays';
import { ButtonBarComponent } from '@app/ui/parts/button-bar.component';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { ChooserComponent } from '@app/ui/parts/chooser.component';
import { DrawerFrameComponent } from '@app/ui/parts/drawer-frame.component';
import { IconComponent } from '@app/ui/parts/icon.component';
import { EntryCardComponent } from '../entries/entry-card.component';
import { EntryList, maximumOf } from '../entries/entry-list';

const PATH = 'shipment-creation-mrn-item-drawer';
const USUAL_MAXIMUM = 15;
/** The year, the country, and 14 letters or digits. */
const USUAL_PATTERN = /^\d{2}[A-Za-z]{2}[a-zA-Z0-9]{14}$/;

interface MRNLine {
  MRNNo: string;
  procedure: CustomProcess | null;
}

function lineOf({ MRNNo, customProcessType, customProcessCode }: MRNItem): MRNLine {
  return { MRNNo, procedure: customProcessType ? { customProcessType, customProcessCode } : null };
}

function itemOf({ MRNNo, procedure }: MRNLine, index: number): MRNItem {
  const { customProcessType = '', customProcessCode = '' } = procedure ?? {};
  return { MRNItemNo: index + 1, MRNNo, customProcessType, customProcessCode };
}

/** The export numbers of a shipment, each with its customs procedure. Closes with them, or with none when the last one is removed. */
@Component({
  selector: 'app-shipment-creation-mrn-item-drawer',
  imports: [
    ButtonBarComponent,
    ButtonComponent,
    ChooserComponent,
    DrawerFrameComponent,
    EntryCardComponent,
    FORM_PARTS,
    GuidedHintComponent,
    IconComponent,
    TranslatePipe,
  ],
  templateUrl: './shipment-creation-mrn-item-drawer.page.html',
})
export class ShipmentCreationMRNItemDrawerPage {
  private readonly overlays = inject(Overlays);
  private readonly settings = inject(Globals).generalSettings;
  private readonly closing = new Attempt();

  readonly MRNItemArr = input.required<MRNItem[]>();
  readonly MRNNoErrorMsg = input('');
  readonly customProcessArray = input.required<CustomProcess[]>();

  private readonly pattern = computed(() => compilePattern(this.settings().shipmentCreationMRNNoRegex) ?? USUAL_PATTERN);
  private readonly linesAtFirst = computed(() => (this.MRNItemArr().length ? this.MRNItemArr().map(lineOf) : [this.newLine()]));
  private readonly lines = linkedSignal(this.linesAtFirst);
  private readonly mayLeave = injectMayLeave(this.lines, this.linesAtFirst);

  protected readonly fields = form(this.lines, (lines) =>
    applyEach(lines, (line) => {
      mandatory(line.MRNNo);
      rule(line.MRNNo, noEmoji);
      rule(line.MRNNo, (text) => !this.known(text) && this.wrongFormat());
      mandatory(line.procedure);
    }),
  );
  protected readonly list = new EntryList(this.fields, () => maximumOf(this.settings().shipmentCreationMRNItemMax, USUAL_MAXIMUM));

  constructor() {
    onBack(PATH, () => this.goBack());
  }

  protected newLine(): MRNLine {
    return { MRNNo: '', procedure: this.customProcessArray().find(({ customProcessSelected }) => customProcessSelected) ?? null };
  }

  protected async removeMRNItem(index: number): Promise<void> {
    if (this.list.count() > 1) this.list.remove(index);
    else await this.closing.run(() => this.overlays.close(PATH, { MRNItems: [] }));
  }

  protected async presentMRNItemCustomProcessDrawer(line: FieldTree<MRNLine>): Promise<void> {
    const { value } = line.procedure();
    const inputs = { customProcessCode: value()?.customProcessCode ?? '', customProcessListing: this.customProcessArray() };
    const procedure = await this.overlays.drawer('shipment-creation-mrn-cp-drawer', inputs);
    if (procedure) value.set(procedure);
  }

  protected saveMRNItem(): Promise<void> {
    return this.closing.run(async () => {
      if (await this.list.check())
        await this.overlays.close(PATH, {
          MRNItems: this.lines().map((line, index) => itemOf({ ...line, MRNNo: this.known(line.MRNNo) ?? line.MRNNo }, index)),
        });
    });
  }

  protected goBack(): Promise<void> {
    return this.closing.run(async () => {
      if (await this.mayLeave('walkflow_sureLeaveNoSave')) await this.overlays.close(PATH);
    });
  }

  private known(text: string): string | undefined {
    return printedNumber(text, (number) => this.pattern().test(number));
  }

  /** In the backend's words, where it has some. */
  private wrongFormat(): Problem {
    return { label: 'customs_invalidMRN', message: this.MRNNoErrorMsg() || undefined };
  }
}
