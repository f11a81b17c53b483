export interface OpenSourceNotice {
  packages: string[];
  /** The license with its copyright lines. */
  text: string;
}

/** Empty in unit tests. A build puts the notices of the installed packages in this file's place; see metro.config.js. */
export const OPEN_SOURCE_NOTICES: OpenSourceNotice[] = [];
