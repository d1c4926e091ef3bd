import { calls } from '#platform/core/remote/calls';

export const titleCalls = calls('Player', {
  structs: {
    /** Status 0: locked, 1: active, 2: can be activated. `activeTime` is in milliseconds. */
    TitleInfo: { titleId: 'int', status: 'int', activeTime: 'int48' },
  },
  hall: {
    getTitleList: '',
    activateTitle: 'titleId: int',
    /** The server doesn't answer this request. It changes the player's property `titleId` instead. */
    useTitle: 'titleId: int',
  },
  client: { onGetTitleList: 'titles: TitleInfo[]', onActivateTitle: 'title: TitleInfo' },
});
