import { html, raw } from 'hono/html';
import { readFile } from 'node:fs/promises';
import { consentTexts, type ConsentPage } from '../data/consent-texts.ts';

/**
 * Asks for consents, and answers in the hash of its own address. The app shows it from memory, so it brings all that it needs.
 * Nothing for an unknown page.
 */
export async function consentPage(labelKey: string, languageCd: string): Promise<string | undefined> {
  const { pages, privacy, required } = consentTexts(languageCd);
  const page = pages[labelKey];
  if (!page) return undefined;
  const styles = await Promise.all(['look', 'consent'].map((name) => readFile(`carrier/pages/${name}.css`, 'utf8')));
  const document = await html`<!doctype html>
    <html lang="${languageCd}">
      <head>
        <meta charset="utf-8" />
        <meta name="viewport" content="width=device-width, initial-scale=1" />
        <title>${page.title}</title>
        <style>
          ${raw(styles.join('\n'))}
        </style>
      </head>
      <body class="light-theme">
        <form id="agreementForm">
          <main>
            <h1>${page.title}</h1>
            ${page.optional && box('agreeToAll', page.optional.agreeToAll)}
            <h2>${required}</h2>
            <div class="card" tabindex="0">${page.data.map((text) => html`<p>${text}</p>`)}</div>
            ${box('privacyConsent', privacy)} ${optionalConsents(page)}
          </main>
          <footer>
            <div>
              <button type="button" id="cancelBtn" class="quiet">${page.refuse}</button>
              <button type="button" id="continueBtn" disabled>${page.agree}</button>
            </div>
          </footer>
        </form>
        <script>
          const { agreementForm, agreeToAll, cancelBtn, continueBtn, privacyConsent } = window;
          const boxes = [...agreementForm.querySelectorAll('[name$=Consent]')];
          const answer = (hash) => {
            location.hash = hash;
            location.reload();
          };
          agreementForm.addEventListener('change', ({ target }) => {
            if (target === agreeToAll) boxes.forEach((box) => (box.checked = target.checked));
            if (agreeToAll) agreeToAll.checked = boxes.every((box) => box.checked);
            continueBtn.disabled = !privacyConsent.checked;
          });
          cancelBtn.onclick = () => answer('cancel-clicked');
          continueBtn.onclick = () =>
            answer('consent-submitted?' + boxes.map((box) => box.name + '=' + (box.checked ? 'Y' : 'N')).join('&'));
        </script>
      </body>
    </html>`;
  return document.toString();
}

function optionalConsents({ optional }: ConsentPage) {
  if (!optional) return '';
  const [head, ...providers] = optional.providers;
  return html`<h2>${optional.heading}</h2>
    <div class="card" tabindex="0">
      <p>${optional.purpose}</p>
      <table>
        <tr>
          ${head.map((text) => html`<th>${text}</th>`)}
        </tr>
        ${providers.map(
          (cells) =>
            html`<tr>
              ${cells.map((text) => html`<td>${text}</td>`)}
            </tr>`,
        )}
      </table>
    </div>
    ${box('marketingConsent', optional.marketing)} ${box('advertisingConsent', optional.advertising)}`;
}

const box = (id: string, text: string) => html`<label><input type="checkbox" id="${id}" name="${id}" /> ${text}</label>`;
