import { askPartner } from '@platform/partner-sheet';
import { useEffect, useEffectEvent, useId, useRef } from 'react';
import { type CheckDevice, type IssuerPageProps, PAGE_ENDED } from './types';

/** Plays the issuer's look at the device: whoever tries the app says what the issuer makes of it. */
export const checkDevice: CheckDevice = async ({ methodUrl }) => {
  const verdict = await askPartner({
    partner: 'Card issuer',
    question: 'What does the issuer make of this device?',
    choices: {
      trusted: 'It knows the member',
      challenge: 'It wants to ask the member',
      retry: 'It can’t tell right now',
      refused: 'It refuses the card',
      silent: 'It doesn’t answer',
    },
  });
  if (!verdict || verdict === 'silent') return new Promise(() => {});
  await fetch(methodUrl, {
    method: 'PUT',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify({ verdict }),
  });
  return 'COMPLETE';
};

/** The issuer's own page, on which the member proves that the card is theirs. */
export function IssuerPage({ acsUrl, encodedCReq, onEnd }: IssuerPageProps) {
  const name = useId();
  const form = useRef<HTMLFormElement>(null);
  const frame = useRef<HTMLIFrameElement>(null);
  const hear = useEffectEvent(({ source, data }: MessageEvent) => {
    if (source === frame.current?.contentWindow && data === PAGE_ENDED) onEnd();
  });

  useEffect(() => {
    const listener = (message: MessageEvent) => hear(message);
    globalThis.addEventListener('message', listener);
    form.current?.submit();
    return () => globalThis.removeEventListener('message', listener);
  }, []);

  return (
    <>
      <form ref={form} action={acsUrl} method="post" target={name} hidden>
        <input type="hidden" name="creq" value={encodedCReq} />
      </form>
      <iframe ref={frame} name={name} title="Your card’s issuer" style={{ flex: 1, border: 0, width: '100%' }} />
    </>
  );
}
