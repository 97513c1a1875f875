import type { Locator, Page } from '@playwright/test';
import { expect } from './app.ts';

/** Whatever is left out stays as the form has it. */
export interface TypedAddress {
  nickName?: string;
  name?: string;
  /** Its whole name. Only where the form lets it be chosen. */
  country?: string;
  line1?: string;
  postcode?: string;
  city?: string;
  suburb?: string;
  /** Or the province. */
  state?: string;
  email?: string;
  /** Without the dialling code. */
  mobile?: string;
}

export const IN_BRUSSELS: TypedAddress = {
  name: 'Bo Janssens',
  line1: 'Rue Neuve 12',
  postcode: '1000',
  city: 'Brussels',
  email: 'bo@trevik.example',
  mobile: '470123456',
};

export const IN_BERLIN: TypedAddress = {
  name: 'Mia Vogel',
  country: 'Germany',
  line1: 'Torstrasse 5',
  postcode: '10115',
  city: 'Berlin',
  mobile: '15123456789',
};

const LABELS: Record<keyof TypedAddress, RegExp> = {
  nickName: /^\s*Nickname/,
  name: /^\s*Name/,
  country: /^\s*Country/,
  line1: /^\s*Address line 1/,
  postcode: /^\s*(Postcode|ZIP)/i,
  city: /^\s*City/,
  suburb: /^\s*(Suburb|District)/,
  state: /^\s*(State|Province)/,
  email: /^\s*E-mail address/,
  mobile: /^\s*Mobile number/,
};

export const addressForm = (phone: Page): Locator => phone.locator('app-add-address-new');

export async function fillAddress(phone: Page, address: TypedAddress): Promise<void> {
  for (const [name, label] of Object.entries(LABELS)) {
    const text = address[name as keyof TypedAddress];
    if (text === undefined) continue;
    const field = addressForm(phone).getByLabel(label).and(phone.locator('input'));
    await field.fill(text);
    await field.blur();
  }
}

/** Taps the form's main button. A guest who sends, or books a pickup, is then asked to prove the number. */
export async function saveAddress(phone: Page): Promise<void> {
  await addressForm(phone).locator('app-button-bar button').last().click();
}

/** Fills in the open form, saves it, and waits until it has closed. */
export async function enterAddress(phone: Page, address: TypedAddress): Promise<void> {
  await fillAddress(phone, address);
  await saveAddress(phone);
  await expect(addressForm(phone)).toHaveCount(0);
}
