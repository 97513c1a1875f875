/* Sends what is typed into the chat, shows the agent's answers, and ends the chat when the app asks for it. */
const log = document.querySelector('[role=log]');
const form = document.querySelector('form');

function show(text, className = '') {
  log.append(Object.assign(document.createElement('p'), { textContent: text, className }));
  log.scrollTop = log.scrollHeight;
}

form.addEventListener('submit', async (event) => {
  event.preventDefault();
  const body = form.elements.message.value.trim();
  if (!body) return;
  form.reset();
  show(body, 'mine');
  const answer = await fetch('/pages/chat/messages', { method: 'POST', body }).catch(() => undefined);
  show(answer?.ok ? await answer.text() : 'Your message didn’t arrive. Please send it again.');
});

addEventListener('message', ({ source, data }) => {
  if (source === parent && data === 'IFRAME_EVENT_JRD_SESSION_END_REQUEST') navigator.sendBeacon('/pages/chat/end');
});
