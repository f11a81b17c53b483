/*
 * Builds the welcome's title and subtitle from the config, and requests the concierge's details
 * only if the subtitle has a place for the name.
 */
import { skipToken } from '@reduxjs/toolkit/query/react';
import { useSelector } from 'react-redux';
import { useConciergeConfig } from '../provider/config';
import { useGetConciergeInfoQuery } from '../service/assistant-api';
import { selectConciergeId } from '../state';

const NAME = '{name}';

export function useWelcomeText() {
  const config = useConciergeConfig();
  const conciergeId = useSelector(selectConciergeId);
  const subtitle = config?.welcomeSubtitle ?? '';
  const { currentData } = useGetConciergeInfoQuery(
    conciergeId && subtitle.includes(NAME) ? { conciergeId } : skipToken,
  );
  // While the name is loading, or if it is blank or just "Concierge", the subtitle says "your
  // concierge" instead.
  const name = currentData?.name?.trim();
  const firstName = config?.userFirstName?.trim();
  return {
    title: firstName ? `Welcome, ${firstName}` : 'Welcome!',
    subtitle: subtitle.split(NAME).join(name && name.toLowerCase() !== 'concierge' ? name : 'your concierge'),
  };
}
