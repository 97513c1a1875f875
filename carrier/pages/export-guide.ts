/*
 * Answers the root of its mount path with one fixed page, whose whole text is the sentence in
 * GUIDE.
 */
import { Hono } from 'hono';
import { html } from 'hono/html';
import type { CarrierEnv } from '../state/state.ts';
import { page } from './page.ts';

const GUIDE = 'Customs give you a movement reference number when they accept your export declaration. It stands below the barcode.';

/** Where the text about export numbers leads. */
export const exportGuide = new Hono<CarrierEnv>().get('/', (context) => context.html(page('Export declarations', html`<p>${GUIDE}</p>`)));
