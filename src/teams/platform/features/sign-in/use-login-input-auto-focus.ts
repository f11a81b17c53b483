import { AuthMethod } from '@core/features/auth/types';
import { isAndroid } from '@core/services/config/platform-facts';
import { useFocusEffect } from '@react-navigation/native';
import { type RefObject, useCallback, useEffect, useEffectEvent, useRef } from 'react';
import type { TextInputInstance } from 'react-native';

interface Options {
  passkeyWillAutoPrompt: boolean;
  passkeyAuthenticate: (options: { preferImmediatelyAvailable: boolean }) => Promise<unknown>;
  inputRef: RefObject<TextInputInstance | null>;
  authMethod?: AuthMethod;
}

/** Two frames later the field has been drawn and takes the focus. Returns the way to call it off. */
export function focusSoon(inputRef: RefObject<TextInputInstance | null>): () => void {
  let frame = requestAnimationFrame(() => {
    frame = requestAnimationFrame(() => {
      // Android keeps the keyboard closed for a field that believes it has the focus.
      if (isAndroid) inputRef.current?.blur();
      inputRef.current?.focus();
    });
  });
  return () => cancelAnimationFrame(frame);
}

/** Opens the keyboard when the member comes to the field, but never over the prompt for a passkey. */
export function useLoginInputAutoFocus(options: Options): void {
  const { inputRef, authMethod } = options;
  const hasPrompted = useRef(false);
  const inputKind = authMethod === AuthMethod.EMAIL ? 'email' : 'phone';
  const lastKind = useRef(inputKind);

  const arrive = useEffectEvent((): (() => void) => {
    if (!options.passkeyWillAutoPrompt) return focusSoon(inputRef);
    if (hasPrompted.current) {
      inputRef.current?.focus();
      return () => {};
    }
    hasPrompted.current = true;
    let callOff = () => {};
    let hasLeft = false;
    const focus = () => {
      if (!hasLeft) callOff = focusSoon(inputRef);
    };
    options.passkeyAuthenticate({ preferImmediatelyAvailable: true }).then(focus, focus);
    return () => {
      hasLeft = true;
      callOff();
    };
  });

  useFocusEffect(useCallback(() => arrive(), []));

  useEffect(() => {
    if (lastKind.current === inputKind) return;
    lastKind.current = inputKind;
    return focusSoon(inputRef);
  }, [inputKind, inputRef]);
}
