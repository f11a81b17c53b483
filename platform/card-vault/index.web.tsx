import { afterPress } from '@platform/focus/after-press';
import { useEffect, useEffectEvent, useRef } from 'react';
import { flushSync } from 'react-dom';
import { attachField } from './collector';
import { describeField, formatField, writtenField } from './field-rules';
import type { VaultFieldType, VaultInputProps } from './types';

export { createVaultCollector } from './collector';

const AUTOFILL: Record<VaultFieldType, AutoFill> = {
  'card-number': 'cc-number',
  'expiration-date': 'cc-exp',
  'security-code': 'cc-csc',
  'zip-code': 'postal-code',
  'postal-code': 'postal-code',
  text: 'off',
};

/** Pictures and recordings of automated runs are kept, so nothing readable stands in them. */
const isRecorded = globalThis.navigator?.webdriver === true;

const STYLE = `
  :host { display: flex; flex: 1; min-width: 0; align-self: stretch; cursor: text; }
  input { all: unset; flex: 1; min-width: 0; width: 100%; font: 400 1rem/1.4375rem var(--font); color: var(--color); }
  input::placeholder { color: var(--placeholder); }
  input:not(:placeholder-shown) { ${isRecorded ? '-webkit-text-security: disc' : ''} }
`;

/** What these say of the typed text ends at the field; a session replay further out does not hear it. */
const KEPT_INSIDE = ['keydown', 'keypress', 'keyup', 'beforeinput', 'input', 'paste', 'copy', 'cut'];

function makeInput(host: HTMLElement): HTMLInputElement {
  const root = host.attachShadow({ mode: 'closed', delegatesFocus: true });
  const style = document.createElement('style');
  style.textContent = STYLE;
  const input = document.createElement('input');
  root.append(style, input);
  for (const event of KEPT_INSIDE) root.addEventListener(event, (happened) => happened.stopPropagation());
  return input;
}

/**
 * One field of the vault's form. Its input lives in a closed tree of its own: no script of the page finds it, React
 * never holds its text, and the app hears only its `VaultFieldState`.
 */
export function VaultInput(props: VaultInputProps) {
  const { collector, name, type, label, placeholder = ' ', expirationFormat, isDisabled, hasError } = props;
  const place = useRef<HTMLDivElement>(null);
  const field = useRef<HTMLInputElement>(null);

  const report = useEffectEvent((isFocused: boolean) => {
    const text = field.current?.value ?? '';
    props.onStateChange(describeField(type, text, isFocused));
  });
  const enter = useEffectEvent(() => props.onEnter?.());
  const tidy = useEffectEvent(() => {
    const input = field.current;
    if (!input) return;
    const shown = formatField(type, input.value);
    if (shown !== input.value) input.value = shown;
  });

  useEffect(() => {
    if (field.current || !place.current) return;
    const input = makeInput(place.current);
    field.current = input;
    input.addEventListener('input', () => {
      // In the middle of a number the caret would jump; that waits until the field is left.
      if (input.selectionStart === input.value.length) tidy();
      report(true);
    });
    input.addEventListener('keydown', ({ key }) => {
      if (key !== 'Enter') return;
      // The form must know the last digit, which React may not have taken up yet.
      flushSync(() => report(true));
      enter();
    });
    input.addEventListener('focus', () => report(true));
    input.addEventListener('blur', () =>
      afterPress(() => {
        tidy();
        report(false);
      }),
    );
  }, []);

  // Whoever keeps the form's state may still have that of an input which was here before, or of another type.
  const start = useEffectEvent((_type: VaultFieldType) => report(false));
  useEffect(() => start(type), [type]);

  useEffect(() => {
    const input = field.current;
    if (!input) return;
    input.placeholder = placeholder;
    input.disabled = isDisabled === true;
    input.inputMode = type === 'postal-code' || type === 'text' ? 'text' : 'numeric';
    input.autocomplete = AUTOFILL[type];
    input.ariaLabel = label;
    input.ariaInvalid = hasError ? 'true' : null;
  }, [type, label, placeholder, isDisabled, hasError]);

  useEffect(() => {
    const input = field.current;
    if (!input) return;
    attachField(collector, name, {
      read: () => writtenField(type, input.value, expirationFormat),
      write(text) {
        input.value = text;
        tidy();
        report(false);
      },
      focus: () => input.focus(),
    });
  }, [collector, name, type, expirationFormat]);

  const look = { '--color': props.color, '--placeholder': props.placeholderColor, '--font': props.fontFamily };
  return <div ref={place} data-vault-field data-testid={props.testID} style={look as object} />;
}
