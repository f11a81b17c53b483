import { piece } from '../../kit/world.ts';

/**
 * What shows that a member has proved it for one request: the token of the proof, the fresh bearer token of a step-up,
 * or the hash of a held read, which carries no body that a token could travel in. The service's edge looks here too.
 */
export const proofs = piece('identity.proofs', () => new Set<string>());
