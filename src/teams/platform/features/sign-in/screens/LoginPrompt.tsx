import type { ScreenProps } from '@core/services/navigation/route-params';
import { SignInForm } from '../parts/SignInForm';

/** The way in, over whatever asked for a member. */
export default function LoginPrompt({ route }: ScreenProps<'LoginPrompt'>) {
  return <SignInForm {...route.params} testID="login-prompt" canClose />;
}
