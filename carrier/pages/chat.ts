import { Hono } from 'hono';
import { html } from 'hono/html';
import { availabilityOf } from '../state/chat-teams.ts';
import type { CarrierEnv } from '../state/state.ts';
import { page } from './page.ts';

/** The agent answers with the first line that fits. */
const ANSWERS: readonly [about: RegExp, answer: string][] = [
  [/thank|bye/i, 'You’re welcome. Have a good day!'],
  [/\b\d{10}\b/, 'Thank you. Enter that number on the app’s home page: it shows everything that we know of the shipment.'],
  [/where|late|track|lost/i, 'Let’s find it. What is the waybill number? It has ten digits.'],
  [/price|cost|quote/i, 'That depends on weight and destination. The app gives you a quote in a minute.'],
  [/pick|collect|courier/i, 'A courier can come to you: choose “Book a pickup” in the menu.'],
];
const OTHERWISE = 'I can help with tracking, prices and pickups. Which is it about?';

/** The chat platform: whether a team is there, and a chat with an agent who knows a few answers. */
export const chat = new Hono<CarrierEnv>();

chat.get('/availability/:launchCode', (context) =>
  context.json({ availabilityStatus: availabilityOf(context.var.state, context.req.param('launchCode')) }),
);

chat.post('/messages', async (context) => {
  const message = await context.req.text();
  return context.text(ANSWERS.find(([about]) => about.test(message))?.[1] ?? OTHERWISE);
});

chat.post('/end', (context) => {
  context.var.state.log('A chat was ended');
  return context.body(null, 204);
});

chat.get('/', (context) => {
  const { name, team, awb } = context.req.query();
  const greeting = `Hello${name ? ` ${name.trim()}` : ''}, this is Robin from ${team === 'trevik-ess' ? 'technical support' : 'customer service'}.`;
  return context.html(
    page(
      'Chat',
      html`<link rel="stylesheet" href="/pages/chat.css" />
        <div role="log" aria-label="Messages" tabindex="0">
          <p>${greeting} How can I help${awb ? ` with shipment ${awb}` : ''}?</p>
        </div>
        <form>
          <input name="message" aria-label="Your message" placeholder="Your message" autocomplete="off" enterkeyhint="send" />
          <button>Send</button>
        </form>
        <script src="/pages/chat.js"></script>`,
    ),
  );
});
