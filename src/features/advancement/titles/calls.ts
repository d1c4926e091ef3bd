import { calls } from '#platform/core/remote/calls';

export const titleCalls = calls('Player', {
  structs: {
    /** Status 0: locked, 1: active, 2: can be activated. `activeTime` is in milliseconds. */
    TitleInfo: { titleId: 'int', status: 'int', activeTime: 'int48' },
  },
  hall: {
    getTitleList: '',
    activateTitle: 'titleId: int',
    /** There is no answer. Instead, the property `titleId` changes. */
    useTitle: 'titleId: int',
  },
  client: { onGetTitleList: 'titles: TitleInfo[]', onActivateTitle: 'title: TitleInfo' },
});
