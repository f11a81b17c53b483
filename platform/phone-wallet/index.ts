import { Linking } from 'react-native';

/** The phone's own wallet, reached through links that card issuers give out. */
export const phoneWallet = {
  canAdd: (issuerLink: string): Promise<boolean> => Linking.canOpenURL(issuerLink),
  add: async (issuerLink: string): Promise<void> => {
    await Linking.openURL(issuerLink);
  },
};
