export const IDEMPOTENCY_KEY = 'Idempotency-Key';

type Fact = 'nothing sent' | 'sent' | 'refused';

/** What the request road knows of each submission under way, by its key. */
const facts = new Map<string, Fact>();

function note(key: unknown, fact: Fact) {
  if (typeof key === 'string' && facts.has(key)) facts.set(key, fact);
}

export const followKey = (key: string) => facts.set(key, 'nothing sent');
export const forgetKey = (key: string) => facts.delete(key);

/** From here on the service may have carried it out. */
export const noteSent = (key: unknown) => note(key, 'sent');

/** The service has plainly said no to the last sending. */
export const noteRefused = (key: unknown) => note(key, 'refused');

export const mayHaveArrived = (key: string) => facts.get(key) === 'sent';
