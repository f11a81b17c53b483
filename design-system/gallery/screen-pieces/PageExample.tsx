/*
 * Shows a page with a fixed header and footer around a list long enough to scroll. Pressing a row
 * sets `floor`, which unlocks the footer button; both "Clear" and "Continue" unset it, so the
 * example can be repeated.
 */
import { useState } from 'react';
import { Button } from '../../controls/buttons/Button';
import { ButtonLink } from '../../controls/buttons/ButtonLink';
import { Page } from '../../screen/Page';
import { HeaderAction } from '../../screen/PageHeader';
import { LinkRow, RowGroup } from '../../screen/rows';

const FLOORS = Array.from({ length: 14 }, (_, index) => `Floor ${index + 1}`);

export default function PageExample() {
  const [refreshCount, setRefreshCount] = useState(0);
  // While this is unset, the footer button gets "Choose a floor" as its reason for being off.
  const [floor, setFloor] = useState<string>();
  // Returns a promise that settles after 600 milliseconds, so the page can tell when the refresh
  // ends. The count in the description then goes up by one.
  async function refresh() {
    await new Promise((resolve) => setTimeout(resolve, 600));
    setRefreshCount(refreshCount + 1);
  }
  return (
    <Page
      heading="Which floor are you on?"
      description={`The header and footer stay put. Pull down to refresh (${refreshCount} so far).`}
      action={
        <HeaderAction>
          <ButtonLink content="Clear" onPress={() => setFloor(undefined)} />
        </HeaderAction>
      }
      onRefresh={refresh}
      footer={
        <Button
          content="Continue"
          size="large"
          behavior="fill"
          offReason={floor ? undefined : 'Choose a floor'}
          onPress={() => setFloor(undefined)}
        />
      }
    >
      <RowGroup>
        {FLOORS.map((name) => (
          <LinkRow key={name} title={name} onPress={() => setFloor(name)} />
        ))}
      </RowGroup>
    </Page>
  );
}
