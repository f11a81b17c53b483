// Runs in the browser. It talks to the control endpoint, which stays out of the request log and ignores faults.
const POLL_MS = 1000;
const MAX_MESSAGES = 20;
const CHANNELS = { SMS: 'Text', VOICE: 'Call', EMAIL: 'Email' };

const list = document.getElementById('messages');
const paymentButton = document.getElementById('payment');

/**
 * Strings given to `append` become text nodes, so a message that contains angle brackets is shown
 * as written and not read as HTML.
 */
function element(tag, properties, ...children) {
  const created = Object.assign(document.createElement(tag), properties);
  created.append(...children);
  return created;
}

function messageRow({ channel, to, text, code, link }) {
  // `+12125550123` becomes `(212) 555-0123`. An email address or a number outside +1 doesn't match
  // and stays as it is.
  const recipient = to.replace(/^\+1(\d{3})(\d{3})/, '($1) $2-');
  const row = element('article', {}, element('small', {}, `${CHANNELS[channel]} to ${recipient}`), text);
  if (code) row.append(element('button', { className: 'copy code' }, element('span', {}, code)));
  if (link) row.append(element('a', { href: link, target: '_blank' }, 'Open the link'));
  return row;
}

/**
 * The JSON last drawn, as text. While a response equals it the list isn't touched, so scrolling
 * and selected text survive the polls. It is set after drawing, so a draw that fails is tried
 * again.
 */
let shownJson;

async function refreshMessages() {
  const response = await fetch('/-/control/world/messages');
  const json = await response.text();
  if (json === shownJson) return;
  // Keeps the end of the list and turns it round: of 25 messages, the 25th comes first and the 6th
  // last. The control endpoint answers `null` when it holds no messages, hence the empty list.
  const rows = (JSON.parse(json) ?? []).slice(-MAX_MESSAGES).reverse().map(messageRow);
  if (rows.length === 0) rows.push(element('p', {}, 'Sign-in codes and links will show up here.'));
  list.replaceChildren(...rows);
  list.scrollTop = 0;
  shownJson = json;
}

async function refreshPaymentButton() {
  const response = await fetch('/-/control/world/banks');
  const banks = await response.json();
  // On this button `data-turn` is the present state, and the label offers the opposite.
  // `turnPayment` therefore asks for a decline when it reads `off`.
  paymentButton.dataset.turn = banks?.declinesNext ? 'on' : 'off';
  paymentButton.textContent = banks?.declinesNext ? 'Let it through' : 'Decline it';
}

async function poll() {
  // A request fails while the service restarts; the next one catches up.
  if (!document.hidden) await refreshMessages().catch(() => {});
  // The messages page runs this script too but has no payment button. The tab may also have been
  // hidden during the first request.
  if (!document.hidden && paymentButton) await refreshPaymentButton().catch(() => {});
  // Set only once both requests have ended, so a slow answer can't make rounds overlap.
  setTimeout(poll, POLL_MS);
}

async function copy(button) {
  const value = button.querySelector('span');
  try {
    await navigator.clipboard.writeText(value.textContent);
  } catch {
    // Plain HTTP on a network address has no clipboard API: leave the value selected instead.
    getSelection().selectAllChildren(value);
    return;
  }
  button.classList.add('copied');
  setTimeout(() => button.classList.remove('copied'), 1500);
}

async function reset() {
  if (!confirm('Reset the demo? This undoes all changes and signs you out.')) return;
  // `fetch` rejects when the service can't be reached but resolves on an error status. With
  // `undefined` for the first case, one check covers both.
  const response = await fetch('/-/control/reset', { method: 'POST' }).catch(() => undefined);
  if (!response?.ok) {
    alert('The local service isn’t responding. Check that it’s still running.');
    return;
  }
  // The running app could write its state back, so the phone frame clears storage on the next load.
  sessionStorage.setItem('demo.reset', 'true');
  top.location.assign('/');
}

const post = (path, body) =>
  fetch(path, { method: 'POST', headers: { 'content-type': 'application/json' }, body: JSON.stringify(body) });

async function turnMemberDay({ currentTarget }) {
  // Here `data-turn` is the state to switch to, unlike on the payment button.
  await post('/-/partner/member-day', { isOn: currentTarget.dataset.turn === 'on' });
  // The app reads the period when it starts.
  top.location.reload();
}

async function turnPayment() {
  await post('/-/partner/bank/approval', { declinesNext: paymentButton.dataset.turn === 'off' });
  await refreshPaymentButton();
}

async function startGame({ currentTarget }) {
  const response = await post('/-/partner/sundrel/games', { at: currentTarget.dataset.game });
  const { id } = await response.json();
  top.location.assign(`/sundrel/${id}`);
}

// One listener on the document also covers copy buttons drawn later, and `closest` finds the
// button when the click lands on the `span` inside it.
document.addEventListener('click', ({ target }) => {
  const button = target.closest('.copy');
  if (button) void copy(button);
});
document.getElementById('reset')?.addEventListener('click', reset);
paymentButton?.addEventListener('click', turnPayment);
document.getElementById('member-day')?.addEventListener('click', turnMemberDay);
for (const button of document.querySelectorAll('[data-game]')) button.addEventListener('click', startGame);
void poll();
