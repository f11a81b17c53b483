/*
 * Describes how each experience screen can be opened for a demo, and a text that it shows. Most
 * entries have fixed params or none; the checkout is reached from the detail screen by a series of
 * presses.
 */
import type { Experience } from '@core/features/experiences/types';
import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = {
  ExperiencesList: { params: undefined, shows: 'Sunday Pasta Lab' },
  ExperienceDetail: { params: { id: 'sunday-pasta-lab' }, shows: 'How many guests?' },
  ExperienceCheckoutV2: {
    params: undefined,
    from: {
      screen: 'ExperienceDetail',
      params: { id: 'sunday-pasta-lab' },
      press: ['2 guests', /^3:00pm/, 'Checkout'],
    },
    shows: 'Recipe box to take home',
  },
  ExperienceBookings: {
    // Places a free booking first, so that the list has one to show. The occurrences are read
    // beforehand because the booking needs a current ticket option id.
    async params(ask) {
      const { occurrences } = await ask<Experience>('GET', '/experiences/first-cup');
      await ask('POST', '/experience-bookings', {
        experienceId: 'first-cup',
        ticketOptionId: occurrences[0]?.ticketOptions[0]?.ticketOptionId,
        quantity: 1,
        selectedAddOnIds: [],
        totalCostCents: 0,
        totalCostPoints: 0,
      });
      return undefined;
    },
    shows: 'First Cup',
  },
};
