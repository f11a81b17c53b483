export const INVITATIONS = {
  points: { title: 'Turn rent into rewards', text: 'Sign in to see your points and what they’re worth.' },
  credits: { title: 'Put your Zelk Cash to work', text: 'Sign in to redeem it for credits with our partners.' },
  status: { title: 'See where you stand', text: 'Sign in to track your progress toward the next tier.' },
};
