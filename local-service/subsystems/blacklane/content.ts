/*
 * Supplies two named content fields for chauffeur rides: the terms link with the meet-and-greet
 * text, and the logo with the price disclaimer for the search sheet. Values are built when resolve
 * is called.
 */
import type { ContentField } from '../../kit/content.ts';
import { pictureUrl } from '../pictures/catalog.ts';

export const chauffeurContent: ContentField[] = [
  {
    name: 'blacklaneConfiguration',
    resolve: () => ({
      tosUrl: '/terms/blacklane',
      meetAndGreetFull: 'Your chauffeur waits at the pickup and calls you when they arrive.',
    }),
  },
  {
    name: 'blacklaneSearchSheet',
    resolve: () => ({
      blacklaneLogoUrl: pictureUrl('logo', 'mark', 'Blacklane'),
      vehicleDisclaimer:
        'Cars may differ from the pictures. Prices include taxes, tolls and an hour of waiting at airports.',
    }),
  },
];
