import type { MatchedBroker } from '../rules';
import { ContactCard } from './CardRow';

export const BrokerContact = ({ broker }: { broker: MatchedBroker }) => (
  <ContactCard
    name={broker.brokerName}
    note={[broker.companyName, broker.nmlsId && `NMLS #${broker.nmlsId}`].filter(Boolean).join(' · ')}
    photoUrl={broker.brokerPhoto}
    phone={broker.brokerPhone}
    email={broker.brokerEmail}
  />
);
