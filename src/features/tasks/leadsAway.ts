import { LinkUtils } from '#ui/links/LinkUtils';

/** Opens a link of the window. Returns true if the window can close because the link has led elsewhere. */
export const leadsAway = (window: string, linkType: number | string, linkProcess: string): boolean =>
  LinkUtils.openTypeLink(Number(linkType), linkProcess) && !linkProcess.includes(window);
