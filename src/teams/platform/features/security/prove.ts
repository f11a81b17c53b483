import { identityVerificationKit } from '@platform/identity-verification';
import type { VerificationOptions } from '@platform/identity-verification/types';

/** Starts the identity-verification kit. False when it can't be started; never rejects. */
export async function initializeProve(options: VerificationOptions): Promise<boolean> {
  try {
    await identityVerificationKit.initialize(options);
    return true;
  } catch (error) {
    console.log('Prove initialization error:', error);
    return false;
  }
}

export const authenticate = () => identityVerificationKit.authenticate();
