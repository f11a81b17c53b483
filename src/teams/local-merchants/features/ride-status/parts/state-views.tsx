import { MapPreviewLoader } from '@app/teams/local-merchants/features/car-service/parts/maps';
import { Divider } from '@kit/layout/Divider';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import type { ComponentType, ReactNode } from 'react';
import type { StatusMessage } from '../messages';
import { LocationDetailsLoader } from './details';
import { Header, type HeaderProps } from './Header';

type Frame = ComponentType<{ children: ReactNode }>;

/** A card of its own. */
export const Container: Frame = ({ children }) => (
  <Card variant="simple" layout="balanced" behavior="hug-vertical" extension="none">
    <Box gap="between-lg">{children}</Box>
  </Card>
);

/** For a status that stands on a card already. */
export const PlainContainer: Frame = ({ children }) => (
  <Box gap="between-lg" radius="radius-lg">
    {children}
  </Box>
);

interface StateProps extends HeaderProps {
  frame?: Frame;
  renderClearButton?: () => ReactNode;
  /** Below the header. */
  children?: ReactNode;
}

export const RideState = ({
  frame: Frame = Container,
  type = 'default',
  showSupportButton = true,
  renderClearButton,
  children,
  ...header
}: StateProps) => (
  <Frame>
    <Box flexDirection="row" alignItems="center" gap="between-sm">
      <Header type={type} showSupportButton={showSupportButton} {...header} />
      {renderClearButton?.()}
    </Box>
    {children}
  </Frame>
);

export const RideStateError = (props: StatusMessage & Pick<StateProps, 'frame' | 'renderClearButton'>) => (
  <RideState {...props} type="error" showSupportButton />
);

interface LoaderProps extends StatusMessage {
  frame?: Frame;
  /** The look-up failed and will be tried again. */
  isError?: boolean;
}

export const RideStateLoader = ({ frame: Frame = Container, isError = false, ...message }: LoaderProps) => (
  <Frame>
    <MapPreviewLoader />
    <Header {...message} type={isError ? 'error' : 'default'} hideIcon showSupportButton={isError} />
    <Divider />
    <LocationDetailsLoader />
  </Frame>
);
