import { Linking } from 'react-native';

/** The phone's own wallet, reached through links that card issuers give out. */
export const phoneWallet = {
  /** Only trying shows whether an app takes the link: `add` fails if none does. */
  canAdd: async (_issuerLink: string): Promise<boolean> => true,
  add: async (issuerLink: string): Promise<void> => {
    await Linking.openURL(issuerLink);
  },
};
