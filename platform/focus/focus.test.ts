import { holdFocus } from '.';

test('a layer gives the focus back to what opened it, or to the sheet around that if it is gone', () => {
  document.body.innerHTML = `
    <div id="accounts" tabindex="-1"><button id="remove"></button></div>
    <div id="question" tabindex="-1"></div>`;
  const [accounts, remove, question] = ['accounts', 'remove', 'question'].map(
    (id) => document.getElementById(id) as HTMLElement,
  );
  const ask = () => {
    remove?.focus();
    const release = holdFocus(question as never, question as never);
    expect(document.activeElement).toBe(question);
    return release;
  };
  ask()();
  expect(document.activeElement).toBe(remove);
  const release = ask();
  remove?.remove();
  release();
  expect(document.activeElement).toBe(accounts);
});
