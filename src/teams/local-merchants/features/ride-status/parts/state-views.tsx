import { MapPreviewLoader } from '@app/shared/maps/ride-maps';
import { Divider } from '@kit/layout/Divider';
import { Box } from '@kit/styles/Box';
import type { ReactNode } from 'react';
import type { StatusMessage } from '../messages';
import { LocationDetailsLoader } from './details';
import { Header, type HeaderProps } from './Header';

/** The host brings the card. */
const Container = ({ children }: { children: ReactNode }) => (
  <Box gap="between-lg" width="100%">
    {children}
  </Box>
);

interface StateProps extends HeaderProps {
  renderClearButton?: () => ReactNode;
  /** Below the header. */
  children?: ReactNode;
}

export const RideState = ({
  type = 'default',
  showSupportButton = true,
  renderClearButton,
  children,
  ...header
}: StateProps) => (
  <Container>
    <Header type={type} showSupportButton={showSupportButton} {...header}>
      {renderClearButton?.()}
    </Header>
    {children}
  </Container>
);

export const RideStateError = (props: StatusMessage & Pick<StateProps, 'renderClearButton'>) => (
  <RideState {...props} type="error" showSupportButton />
);

interface LoaderProps extends StatusMessage {
  /** The look-up failed and will be tried again. */
  isError?: boolean;
}

export const RideStateLoader = ({ isError = false, ...message }: LoaderProps) => (
  <Container>
    <MapPreviewLoader />
    <Header {...message} type={isError ? 'error' : 'default'} hideIcon showSupportButton={isError} />
    <Divider />
    <LocationDetailsLoader />
  </Container>
);
