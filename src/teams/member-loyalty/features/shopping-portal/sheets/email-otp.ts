import { format } from '@core/services/errors/zelk-error';
import { OtpErrors } from '@core/services/errors/zelk-error-codes';

/** Refusals after which the member can type another code. */
const CODE_REFUSALS: string[] = [OtpErrors.AUTH_OTP_VERIFICATION_FAILED, 'OTP_EXPIRED', 'OTP_TRIES_EXCEEDED'];

const isCodeRefusal = (failure: unknown) => CODE_REFUSALS.includes(format(failure).code);

/**
 * Runs a request with the code that the member types, and asks again as long as only the code is refused. It fails as
 * soon as `askForCode` does, which must happen when the member leaves.
 */
export async function runWithCode<Fields, Result>(
  askForCode: () => Promise<Fields>,
  call: (fields: Fields) => Promise<Result>,
  onRefused: (failure: unknown) => void,
): Promise<Result> {
  for (;;) {
    const fields = await askForCode();
    try {
      return await call(fields);
    } catch (failure) {
      if (!isCodeRefusal(failure)) throw failure;
      onRefused(failure);
    }
  }
}
