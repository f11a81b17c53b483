import { SignInForm, type SignInParams } from '../parts/SignInForm';

/** The way in, over whatever asked for a member. */
export default function LoginPrompt({ route }: { route: { params?: SignInParams } }) {
  return <SignInForm {...route.params} testID="login-prompt" canClose />;
}
