import { calls } from '#platform/core/remote/calls';

export const titleCalls = calls('Player', {
  structs: {
    /**
     * State of a title. `status` is 0 if it is locked, 1 if it is active, 2 if it can be activated. `activeTime` is the
     * time of the activation, in milliseconds since 1970; 0 if the title isn't active.
     */
    TitleInfo: { titleId: 'int', status: 'int', activeTime: 'int48' },
  },
  hall: {
    /** The client never sends this call. */
    getTitleList: '',
    /** Activates a title, which uses up its `needItemId`. */
    activateTitle: 'titleId: int',
    /** Wears an active title. The server changes the player's property `titleId`. */
    useTitle: 'titleId: int',
  },
  client: {
    /** States of all titles. Also sent when a title has ended after its `timeLimit`. */
    onGetTitleList: 'titles: TitleInfo[]',
    /** State of the title after `activateTitle`, also if nothing has changed. */
    onActivateTitle: 'title: TitleInfo',
  },
});
