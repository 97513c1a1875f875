import { booleanAttribute, Component, computed, ElementRef, inject, input, model, output, signal, viewChild } from '@angular/core';
import { FormField, FormValueControl } from '@angular/forms/signals';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { AttachmentFile } from '@app/core/records/attachment';
import { CreateShipmentMode } from '@app/core/records/shipment-types';
import { ShownError } from '@app/ui/forms/shown-error';
import { CardComponent } from '@app/ui/parts/card.component';
import { ErrorLineComponent } from '@app/ui/parts/error-line.component';
import { IconButtonComponent } from '@app/ui/parts/icon-button.component';
import { IconComponent } from '@app/ui/parts/icon.component';
import { RowComponent } from '@app/ui/parts/row.component';
import { previewOf } from './attached-files';
import { FileIntake, Refusal, REFUSALS } from './file-intake';
import { UploadKind } from './upload-rules';

/**
 * The attached files of one kind, bound by `[formField]` or `[(value)]`: documents are listed, a logo or signature is shown.
 * A refused file changes nothing, and the card says why it was refused.
 */
@Component({
  selector: 'app-upload-card',
  imports: [CardComponent, ErrorLineComponent, IconButtonComponent, IconComponent, RowComponent, TranslatePipe],
  templateUrl: './upload-card.component.html',
  styleUrl: './upload-card.component.scss',
  host: { role: 'group', '[attr.aria-label]': 'heading()' },
})
export class UploadCardComponent implements FormValueControl<AttachmentFile[]> {
  private readonly binding = inject(FormField, { self: true, optional: true });
  private readonly intake = inject(FileIntake);
  private readonly translate = inject(TranslateService);
  private readonly refusal = signal<Refusal | undefined>(undefined);
  private readonly card = viewChild.required<CardComponent, ElementRef<HTMLElement>>(CardComponent, { read: ElementRef });

  readonly value = model<AttachmentFile[]>([]);
  readonly kind = input.required<UploadKind>();
  readonly heading = input.required<string>();
  readonly optional = input(false, { transform: booleanAttribute });
  /** For analytics; none outside a shipment. */
  readonly createShipmentMode = input<CreateShipmentMode>();
  readonly refused = output<Refusal>();

  protected readonly previewOf = previewOf;
  protected readonly isPicture = computed(() => !!this.intake.rules(this.kind()).box);
  protected readonly hasRoom = computed(() => this.value().length < (this.intake.rules(this.kind()).maxCount ?? 0));
  protected readonly title = computed(() =>
    this.optional() ? `${this.heading()} ${this.translate.instant('common_lblOptional')}` : this.heading(),
  );
  protected readonly shown = new ShownError(
    () => this.binding,
    () => {
      const refusal = this.refusal();
      return refusal && this.translate.instant(REFUSALS[refusal], this.intake.limits(this.kind()));
    },
  );

  focus(options?: FocusOptions): void {
    this.card().nativeElement.querySelector('button')?.focus(options);
  }

  protected async add(): Promise<void> {
    this.refusal.set(undefined);
    const taken = await this.intake.take(this.kind(), this.value(), this.createShipmentMode());
    if (typeof taken === 'string') {
      this.refusal.set(taken);
      this.refused.emit(taken);
    } else if (taken) {
      this.change(this.isPicture() ? [taken] : [...this.value(), taken]);
    }
  }

  protected remove(file: AttachmentFile): void {
    this.refusal.set(undefined);
    this.change(this.value().filter((other) => other !== file));
  }

  /** The tapped button may go with the change, so the card takes the focus. */
  private change(files: AttachmentFile[]): void {
    this.card().nativeElement.focus({ preventScroll: true });
    this.value.set(files);
  }
}
