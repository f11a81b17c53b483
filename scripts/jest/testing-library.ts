import { configure } from '../../node_modules/@testing-library/react';

// On a busy machine a part of a screen can take many seconds to load. Less than a test may take, so that a failure names
// what was missing.
configure({ asyncUtilTimeout: 20_000 });

export * from '../../node_modules/@testing-library/react';
