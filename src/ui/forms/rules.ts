import { linkedSignal, WritableSignal } from '@angular/core';
import { FieldContext, FieldTree, metadata, REQUIRED, SchemaPath, validate, ValidationError } from '@angular/forms/signals';
import { checkPasswordStrength } from '@app/core/utils/password-strength';
import { validateEmojiInput } from '@app/core/utils/string-util';

/** What is wrong with a value: a label key; or a label with what it inserts, or with the finished `message` to show for it. */
export type Problem = string | { label: string; params?: Record<string, unknown>; message?: string };

/** A problem as Signal Forms keeps it; its kind is the label key. */
export interface FieldError extends ValidationError {
  readonly params?: Record<string, unknown>;
}

export const MISSING = 'field_errormessage_extension';
export const UNSUPPORTED = 'field_errormessage_unsupportedChar';

/** Makes a plain function a rule of a field. It answers with what is wrong, or with nothing. The first rule that objects is shown. */
export function rule<T>(path: SchemaPath<T>, wrongWith: (value: T, field: FieldContext<T>) => Problem | false | null | undefined): void {
  validate(path, (field) => toError(wrongWith(field.value(), field)));
}

/** The field must be filled in, ticked or chosen, and says so to a screen reader. Blanks alone don't count. */
export function mandatory<T>(
  path: SchemaPath<T>,
  { when = () => true, problem = MISSING }: { when?: (field: FieldContext<T>) => boolean; problem?: Problem } = {},
): void {
  metadata(path, REQUIRED, when);
  rule(path, (value, field) => when(field) && isEmpty(value) && problem);
}

export const noEmoji = (text: string) => validateEmojiInput(text) && UNSUPPORTED;

/** For every password that is set. `app-password-rules` below the field says what it lacks. */
export function newPassword(path: SchemaPath<string>): void {
  mandatory(path);
  rule(path, (password) => !checkPasswordStrength(password).allRulesMatched && 'password_weakPwd');
}

/** For an input's `tidy`. */
export const tidyEmail = (text: string) => text.trim().toLowerCase();

/** For the answers of `validateAsync` and `validateTree`. */
export function toError(problem: Problem | false | null | undefined): FieldError | undefined {
  if (!problem) return undefined;
  return typeof problem === 'string' ? { kind: problem } : { kind: problem.label, params: problem.params, message: problem.message };
}

/** Holds the label key with which the backend refused a field's value, until the value changes. The same value may be sent again. */
export function refusalOf<T>(field: FieldTree<T>): WritableSignal<string> {
  return linkedSignal({ source: () => field().value(), computation: () => '' });
}

function isEmpty(value: unknown): boolean {
  if (typeof value === 'string') return !value.trim();
  return Array.isArray(value) ? !value.length : value === false || value === null || value === undefined;
}
