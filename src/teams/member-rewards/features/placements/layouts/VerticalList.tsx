import { Rows } from '@kit/screen/rows';
import { Box } from '@kit/styles/Box';
import { Fragment } from 'react';
import type { PlxLayoutProps } from '../types';
import { withKeys } from './ScrollRow';

export default function VerticalList({ offers, hasDividers, renderHeader, renderBlock }: PlxLayoutProps) {
  const blocks = withKeys(offers).map(({ offer, index, key }) => (
    <Fragment key={key}>{renderBlock(offer, index)}</Fragment>
  ));
  return (
    <>
      {renderHeader()}
      {hasDividers ? <Rows>{blocks}</Rows> : <Box gap="between-md">{blocks}</Box>}
    </>
  );
}
