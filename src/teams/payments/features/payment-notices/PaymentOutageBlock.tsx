import { goToAppStore } from '@core/services/links/app-store';
import { StatusMessageCard } from './StatusMessageCard';

interface Props {
  title: string;
  description: string;
  showAppstoreCta?: boolean;
}

/** Takes the place of a home's payment view while this version of the app may not pay. */
export const PaymentOutageBlock = ({ title, description, showAppstoreCta = true }: Props) => (
  <StatusMessageCard
    variant="elevated"
    icon="info-fill"
    title={title}
    description={description}
    showCta={showAppstoreCta}
    ctaLabel="Update now"
    ctaAccessibilityLabel="Update now"
    onCtaPress={() => void goToAppStore()}
  />
);
