import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { MINUTE_MS } from '@core/services/time/durations';
import { useTimestamp } from '@core/services/time/use-time';
import { ItemRow, LinkRow, RowGroup } from '@kit/screen/rows';
import { TitledSheet } from '@kit/sheets/TitledSheet';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { useIsFocused } from '@react-navigation/native';
import { type ReactNode, useEffect, useEffectEvent } from 'react';
import { BuyHomeTrackingEvents, trackHomeClick, trackHomeView } from '../../buy-a-home/events';
import { IncomeSheet } from '../../buy-a-home/parts/profile-pieces';
import type { SheetControl } from '../../buy-a-home/parts/sheet-control';
import { useGetAgentMatchQuery } from '../../buy-a-home/requests';
import { formatTourTime } from '../../buy-a-home/tour/rules';
import { ScheduleTourSheet } from '../../buy-a-home/tour/ScheduleTourSheet';
import type { AgentMatch } from '../../buy-a-home/types';
import { useGetCurrentLeadQuery } from '../requests';
import { getInitials, mapResponseToMatchedBroker } from '../rules';
import { CardRow, ContactCard, SkeletonCardRow } from './CardRow';

const AGENT_ROLE = 'Real estate agent · for home shopping';
const EXPERT_ROLE = 'Mortgage expert · for financing';
const MATCH_POLLING_MS = 10_000;

const Frame = ({ children }: { children: ReactNode }) => (
  <Box
    bg="element/background/surface"
    borderColor="element/foreground/contour/divider"
    radius="radius-lg"
    overflow="hidden"
    style={{ borderWidth: 1 }}
  >
    {children}
  </Box>
);

const NotLoadedRow = ({ title, onRetry }: { title: string; onRetry: () => void }) => (
  <Box px="padding-2xl">
    <LinkRow icon="arrow-clockwise-regular" title={title} note="Tap to try again" onPress={onRetry} />
  </Box>
);

export function MortgageExpertCard() {
  const { navigateTo } = useZelkNavigation();
  const { data, isError, refetch } = useGetCurrentLeadQuery();
  if (!data) {
    return isError ? (
      <NotLoadedRow title="We couldn’t load your mortgage expert" onRetry={refetch} />
    ) : (
      <SkeletonCardRow />
    );
  }
  if (!data.lead) {
    return (
      <CardRow
        role={EXPERT_ROLE}
        primary="Get matched with a mortgage expert"
        description="Compare rates and get preapproved"
        isEmpty
        onPress={() => navigateTo('FindBroker')}
      />
    );
  }
  const { brokerName, brokerPhoto, companyName } = mapResponseToMatchedBroker(data.lead);
  return (
    <CardRow
      role={EXPERT_ROLE}
      primary={brokerName}
      description={companyName}
      photoUrl={brokerPhoto}
      initials={getInitials(brokerName)}
      onPress={() => navigateTo('MortgageExpert')}
    />
  );
}

function AgentNextStepsSheet({ match: { agent, requests }, ...sheet }: SheetControl & { match: AgentMatch }) {
  const now = useTimestamp({ every: MINUTE_MS });
  if (!agent) return null;
  // The service goes on listing tours that are over.
  const open = requests.filter(({ tourAt }) => !tourAt || Date.parse(tourAt) > now);
  return (
    <TitledSheet
      {...sheet}
      title="Your agent"
      description="Next, your agent will get in touch to confirm times and learn what you’re looking for."
    >
      <ContactCard
        name={agent.name}
        note={agent.brokerage}
        photoUrl={agent.photoUrl}
        phone={agent.phoneNumber}
        email={agent.emailAddress}
      />
      {open.length > 0 && (
        <RowGroup title="Your requests">
          {open.map(({ subject, label, tourAt, timeZone }) => (
            <ItemRow
              key={subject}
              icon={tourAt ? 'calendar-check-regular' : 'map-pin-regular'}
              title={label}
              note={tourAt ? formatTourTime(tourAt, timeZone) : 'Home search'}
            />
          ))}
        </RowGroup>
      )}
    </TitledSheet>
  );
}

export function RealEstateAgentCard({ autoOpenTour = false }: { autoOpenTour?: boolean }) {
  const { open: openTour, ...tourSheet } = useZelkSheet();
  const { open: openNextSteps, ...nextStepsSheet } = useZelkSheet();
  const { data: match, isError, refetch } = useGetAgentMatchQuery();
  const isWaiting = useIsFocused() && match?.status === 'PENDING';
  useGetAgentMatchQuery(undefined, { skip: !isWaiting, pollingInterval: MATCH_POLLING_MS });

  function start() {
    trackHomeClick(BuyHomeTrackingEvents.OPEN_CONTACT_AGENT);
    openTour();
  }
  const startNow = useEffectEvent(start);
  useEffect(() => {
    if (autoOpenTour) startNow();
  }, [autoOpenTour]);
  useEffect(() => trackHomeView(BuyHomeTrackingEvents.VIEW_AGENT_CARD), []);

  function renderRow() {
    const notLoaded = <NotLoadedRow title="We couldn’t load your agent" onRetry={refetch} />;
    if (!match) return isError ? notLoaded : <SkeletonCardRow />;
    if (match.agent) {
      const { name, brokerage, photoUrl } = match.agent;
      return (
        <CardRow
          role={AGENT_ROLE}
          primary={name}
          description={brokerage}
          photoUrl={photoUrl}
          initials={getInitials(name)}
          onPress={openNextSteps}
        />
      );
    }
    if (match.status === 'PENDING') {
      return (
        <CardRow
          role={AGENT_ROLE}
          primary="Matching you with a local agent"
          description="We'll update you here once you're matched."
          isPending
        />
      );
    }
    // Whoever has asked for an agent isn't invited again.
    if (match.status !== 'NONE') return notLoaded;
    return (
      <CardRow
        role={AGENT_ROLE}
        primary="Connect with a local agent to help you find a home"
        description="1 pt per $2 on home's purchase price, plus free gift after tour"
        isEmpty
        onPress={start}
      />
    );
  }

  return (
    <>
      {renderRow()}
      <ScheduleTourSheet {...tourSheet} />
      <IncomeSheet />
      {match && <AgentNextStepsSheet {...nextStepsSheet} match={match} />}
    </>
  );
}

export const HomeTeamCards = ({ autoOpenAgentTour }: { autoOpenAgentTour?: boolean }) => (
  <Box gap="between-md">
    <Frame>
      <MortgageExpertCard />
    </Frame>
    <Frame>
      <RealEstateAgentCard autoOpenTour={autoOpenAgentTour} />
    </Frame>
  </Box>
);
