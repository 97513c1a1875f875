import { html } from 'hono/html';

interface ConsentPage {
  title: string;
  /** What the mandatory consent is for. */
  purpose: string;
  /** Whether it also asks for consents that people may refuse. */
  withOptional: boolean;
  refuse: string;
  agree: string;
}

const AGREE = { refuse: 'Cancel', agree: 'I agree and consent' };

const PAGES: Partial<Record<string, ConsentPage>> = {
  common_consent_details: { title: 'Your data for this shipment', purpose: 'to carry your shipment', withOptional: true, ...AGREE },
  registration_consent_details: { title: 'Your data as a member', purpose: 'to keep your profile', withOptional: true, ...AGREE },
  liveChat_consent_details: { title: 'Your data in the chat', purpose: 'to answer you', withOptional: false, refuse: 'No', agree: 'Yes' },
};

const OPTIONAL = {
  marketingConsent: 'Trevik may use my data to make its offers fit (optional)',
  advertisingConsent: 'Trevik may send me offers (optional)',
};

/** Asks for consents, and answers in the hash of its own address. It is shown from memory, so it brings all it needs. */
export function consentPage(labelKey: string, origin: string): string {
  const consent = PAGES[labelKey];
  if (!consent) return '';
  const { title, purpose, withOptional, refuse, agree } = consent;
  const boxes = { privacyConsent: `Trevik may collect and use my data ${purpose} (required)`, ...(withOptional && OPTIONAL) };
  return html`<!doctype html>
    <html lang="en">
      <head>
        <meta charset="utf-8" />
        <meta name="viewport" content="width=device-width, initial-scale=1" />
        <title>${title}</title>
        <script src="${origin}/pages/frame.js"></script>
        <link rel="stylesheet" href="${origin}/pages/look.css" />
        <style>
          .light-theme {
            color-scheme: light;
          }
          .dark-theme {
            color-scheme: dark;
          }
          label {
            display: flex;
            gap: 12px;
          }
          label input {
            flex: none;
            margin: 0;
          }
        </style>
      </head>
      <body class="light-theme">
        <main>
          <h1>${title}</h1>
          <div class="card">
            <p>We collect your name, address, phone number and e-mail address ${purpose}.</p>
            <p>They are kept for three years after your last shipment. You may refuse; then we can’t offer this service.</p>
          </div>
          <form id="agreementForm">
            ${withOptional ? box('agreeToAll', 'I agree to all') : ''} ${Object.entries(boxes).map(([id, text]) => box(id, text))}
            <button type="button" id="cancelBtn" class="quiet">${refuse}</button>
            <button type="button" id="continueBtn" disabled>${agree}</button>
          </form>
        </main>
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
    </html>`.toString();
}

const box = (id: string, text: string) => html`<label><input type="checkbox" id="${id}" name="${id}" /> ${text}</label>`;
