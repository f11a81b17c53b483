import { performanceAnalytics } from '@core/services/performance/analytics';
import { dataCollectionService } from '@core/services/performance/data-collection';
import { Button } from '@kit/controls/buttons/Button';
import { PageContent } from '@kit/screen/Page';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Label, Paragraph } from '@kit/typography/families';
import { useState } from 'react';
import { usePerformanceAnalysis } from '../accessors';
import { EmptyStateMessage } from '../parts/EmptyStateMessage';
import { Panel } from '../parts/Panel';
import { useRecorded } from '../recorded';

interface FindingProps {
  title: string;
  text: string;
  isSerious?: boolean;
}

function Finding({ title, text, isSerious = false }: FindingProps) {
  return (
    <Box gap="between-3xs">
      <Label.Md color={isSerious ? 'validation/foreground/content/error' : 'element/foreground/content/on-surface'}>
        {title}
      </Label.Md>
      <Secondary.Sm>{text}</Secondary.Sm>
    </Box>
  );
}

const readCollection = () => ({
  isActive: dataCollectionService.isCollectionActive(),
  insights: dataCollectionService.getInsights(),
});

/** A run that looks at the records every half minute and says what stands out. */
function Collection() {
  const [{ isActive, insights }, setCollection] = useState(readCollection);

  function toggle() {
    if (isActive) dataCollectionService.stopCollection();
    else dataCollectionService.startCollection();
    setCollection(readCollection());
  }

  return (
    <Panel title="Collection" note="Start it, use the app, and stop it here.">
      <Box flexDirection="row">
        <Button content={isActive ? 'Stop' : 'Start'} color="secondary" size="small" onPress={toggle} />
      </Box>
      {insights.map(({ title, description, severity, timestamp }) => (
        <Finding key={`${title} ${timestamp}`} title={title} text={description} isSerious={severity === 'high'} />
      ))}
    </Panel>
  );
}

/** What is wrong, and what may help. */
export function InsightsTab() {
  const { navigationEvents, networkEvents } = useRecorded();
  const { issues: navigationIssues } = usePerformanceAnalysis(navigationEvents, networkEvents);
  const issues = performanceAnalytics.detectIssues();
  const { improvementSuggestions } = performanceAnalytics.generateInsights().performance;
  return (
    <PageContent>
      {issues.length === 0 && navigationIssues.length === 0 && (
        <EmptyStateMessage message="Nothing stands out in what was recorded." />
      )}
      {issues.length > 0 && (
        <Panel title="Issues">
          {issues.map(({ type, severity, description, suggestedAction }) => (
            <Finding key={type} title={description} text={suggestedAction} isSerious={severity === 'high'} />
          ))}
        </Panel>
      )}
      {navigationIssues.length > 0 && (
        <Panel title="Tabs with trouble">
          {navigationIssues.map(({ tabName, navigationDuration, timestamp, issues: found }) => (
            <Finding
              key={timestamp}
              title={`${tabName}, ${navigationDuration} ms`}
              text={`${new Date(timestamp).toLocaleTimeString()}: ${found.join(', ')}`}
            />
          ))}
        </Panel>
      )}
      <Panel title="Suggestions">
        {improvementSuggestions.map((text) => (
          <Paragraph.Sm key={text}>{text}</Paragraph.Sm>
        ))}
      </Panel>
      <Collection />
    </PageContent>
  );
}
