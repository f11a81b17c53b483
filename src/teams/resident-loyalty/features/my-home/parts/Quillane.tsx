import { idTokenInfoSelector } from '@core/features/auth/member-claims';
import { isAuthenticatedSelector } from '@core/features/auth/selectors';
import { selectResidentUnit } from '@core/features/residence/selectors';
import { useCurrentUserProfileQuery } from '@core/features/user/current-user';
import { openLink } from '@core/services/links/open-link';
import { formatCalendarDate, toPastDay } from '@core/services/time/calendar-date';
import { Button } from '@kit/controls/buttons/Button';
import { SplitRow } from '@kit/layout/SplitRow';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { Heading } from '@kit/typography/families';
import { type ReactNode, useState } from 'react';
import { useSelector } from 'react-redux';
import { PropertyLogo } from './PropertyLogo';

export function useQuillane({ isAuthenticated }: { isAuthenticated: boolean }) {
  const home = useSelector(selectResidentUnit);
  const { firstName, lastName } = useSelector(idTokenInfoSelector);
  const createdOn = useCurrentUserProfileQuery(undefined, { skip: !isAuthenticated }).data?.profile?.accountCreatedOn;
  const [variant, setVariant] = useState<'join' | 'member'>('join');
  return {
    isVisible: home?.parameters?.QUILLANE_ENABLED?.value === true,
    variant,
    toggleVariant: () => setVariant(variant === 'join' ? 'member' : 'join'),
    linkUrl: '/quillane',
    propertyId: home?.propertyId,
    propertyManagerId: home?.propertyManagerId,
    userName: [firstName, lastName].filter(Boolean).join(' ') || undefined,
    memberSince: createdOn ? `'${formatCalendarDate(toPastDay(createdOn), 'YY')}` : undefined,
    clubName: 'Quillane',
  };
}

interface VariantProps {
  logo: ReactNode;
  clubName: string;
  onPress: () => void;
}

interface ProgramRowProps extends Omit<VariantProps, 'clubName'> {
  title: string;
  text: string;
  label: string;
}

const ProgramRow = ({ logo, title, text, label, onPress }: ProgramRowProps) => (
  <SplitRow end={<Button content={label} size="medium" onPress={onPress} />} style={{ rowGap: 12 }}>
    <Box gap="between-md">
      {logo}
      <Box gap="between-sm">
        <Heading.Xs>{title}</Heading.Xs>
        <Secondary.Sm>{text}</Secondary.Sm>
      </Box>
    </Box>
  </SplitRow>
);

export const JoinVariant = ({ clubName, ...row }: VariantProps) => (
  <ProgramRow
    {...row}
    title={`You're invited to ${clubName}`}
    text="Resident-only events, perks, and private access."
    label="Join"
  />
);

export function MemberVariant({
  clubName,
  userName,
  memberSince,
  ...row
}: VariantProps & { userName?: string; memberSince?: string }) {
  const text = [userName, memberSince && `Zelk member since ${memberSince}`].filter(Boolean).join(' · ');
  return <ProgramRow {...row} title={clubName} text={text} label="Open" />;
}

/** The resident program, at properties that take part. Members sign up on its web page. */
export function Quillane() {
  const program = useQuillane({ isAuthenticated: useSelector(isAuthenticatedSelector) });
  if (!program.isVisible) return null;
  const { clubName, linkUrl, userName, memberSince } = program;
  const logo = <PropertyLogo propertyId={program.propertyId} propertyManagerId={program.propertyManagerId} />;
  const open = () => void openLink(linkUrl);
  function join() {
    open();
    program.toggleVariant();
  }
  return (
    <Card>
      {program.variant === 'join' ? (
        <JoinVariant logo={logo} clubName={clubName} onPress={join} />
      ) : (
        <MemberVariant logo={logo} clubName={clubName} userName={userName} memberSince={memberSince} onPress={open} />
      )}
    </Card>
  );
}
