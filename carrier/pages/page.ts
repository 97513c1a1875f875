import { html } from 'hono/html';

export type Markup = ReturnType<typeof html>;

/** A page of the carrier or a partner, in their shared look. Write `body` with `html`, which escapes what is put in. */
export function page(title: string, body: Markup, language = 'en'): Markup {
  return html`<!doctype html>
    <html lang="${language}">
      <head>
        <meta charset="utf-8" />
        <meta name="viewport" content="width=device-width, initial-scale=1" />
        <title>${title}</title>
        <script src="/pages/frame.js"></script>
        <link rel="stylesheet" href="/pages/look.css" />
      </head>
      <body>
        <main>
          <h1>${title}</h1>
          ${body}
        </main>
      </body>
    </html>`;
}
