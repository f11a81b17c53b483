import { View } from 'react-native';

/** A browser presses only what is drawn, so an unseen box reaches out to the least touch size. */
export function HitArea({ reach }: { reach: number }) {
  if (reach <= 0) return null;
  return <View style={{ position: 'absolute', top: -reach, bottom: -reach, left: -reach, right: -reach }} />;
}
