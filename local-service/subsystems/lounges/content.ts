import { pictureUrl } from '../pictures/catalog.ts';

const logo = pictureUrl('logo', 'wordmark', 'Priority Pass', { width: 204, height: 98 });

/** The lounge fields of the `flightsConfiguration` record. */
export const loungePassContent = {
  priorityPassLogo: { responsiveImage: { src: logo, width: 204, height: 98 } },
  morvanePriorityPassInstructionsCtaText: 'Show my lounge card',
  morvanePriorityPassLinkingInstructions: [
    '1. **Activate your Morvane card.** Your lounge card is linked to it automatically.',
    '2. **Find a lounge.** Search for your airport to see what’s there and when it’s open.',
    '3. **Show your QR code at the entrance.** Have your boarding pass for the same day ready, too.',
    '4. **Bring your guests.** Each lounge lists how many people can join you.',
  ].join('\n'),
};
