import { useState } from 'react';
import { TextEntry } from '../../controls/text-entries/TextEntry';
import { TextEntryCard } from '../../controls/text-entries/TextEntryCard';
import { TextEntryCurrency } from '../../controls/text-entries/TextEntryCurrency';
import { TextEntryEmail } from '../../controls/text-entries/TextEntryEmail';
import { TextEntryPassword } from '../../controls/text-entries/TextEntryPassword';
import { TextEntryPhone } from '../../controls/text-entries/TextEntryPhone';
import { TextEntrySearch } from '../../controls/text-entries/TextEntrySearch';
import { TextEntryWholeNumber } from '../../controls/text-entries/TextEntryWholeNumber';
import { Specimen } from '../frame/Specimen';

export default function TextEntriesPage() {
  const [name, setName] = useState('Ada Moreno');
  const [amount, setAmount] = useState('2140');
  const [points, setPoints] = useState('500');
  const [password, setPassword] = useState('correct horse');
  const isTooMuch = Number(amount) > 2000;

  return (
    <>
      <Specimen title="States">
        <TextEntry label="Full name" value={name} onChangeText={setName} helperText="As it stands on your lease" />
        <TextEntry label="Apartment" placeholder="5B" />
        <TextEntry
          label="Routing number"
          value="02100002"
          hasError
          helperText="Enter a 9-digit routing number. One is missing."
        />
        <TextEntry label="Building" value="48 Alder Court" isDisabled />
        <TextEntry label="Access code" placeholder="From your building" isDisabled />
        <TextEntry
          label="Member number"
          value="ZK 4410 2297"
          editable={false}
          hasActionRight={false}
          actionRight={{ icon: 'lock-fill', accessibilityButtonLabel: 'Locked' }}
        />
      </Specimen>
      <Specimen title="Kinds">
        <TextEntryCurrency
          label="Amount"
          value={amount}
          onChangeUnmasked={setAmount}
          hasError={isTooMuch}
          helperText={isTooMuch ? 'You can pay up to $2,000.00 at once.' : 'Up to $2,000.00'}
        />
        <TextEntryWholeNumber
          label="Points"
          value={points}
          onChangeText={(text) => setPoints(text.replace(/\D/g, ''))}
        />
        <TextEntryPhone label="Phone" placeholder="(555) 123-4567" />
        <TextEntryCard label="Card number" placeholder="0000 0000 0000 0000" leadingContentIcon="credit-card-regular" />
        <TextEntryEmail label="E-mail" placeholder="you@example.com" />
        <TextEntryPassword label="Password" value={password} onChangeText={setPassword} />
      </Specimen>
      <Specimen title="Search">
        <TextEntrySearch placeholder="Search places, classes, dishes" />
      </Specimen>
      <Specimen title="Compact, without outline, label out of sight">
        <TextEntry label="Threshold" size="compact" placeholder="$50" />
        <TextEntry label="Note" outlined={false} placeholder="Add a note for your building" />
        <TextEntry label="Promo code" variant="simple" placeholder="Promo code" />
      </Specimen>
    </>
  );
}
