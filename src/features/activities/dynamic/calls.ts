import { calls, type Struct } from '#platform/core/remote/calls';

export const operationCalls = calls('Player', {
  structs: {
    OperationInfo: {
      /** ID of this activity. All further calls for the activity contain it. */
      id: 'int48',
      /** Kind of activity, as in `operations`. */
      type: 'int',
      /** ID of another activity that belongs to this one; 0 for none. */
      actId: 'int',
      name: 'string',
      /** Time in seconds on the server's clock. */
      startTime: 'uint',
      stopTime: 'uint',
      /** Position of the activity's tab in its window. */
      orderIndex: 'int',
      /** Game feature whose button opens the activity. */
      funcId: 'int',
      /** Only used by bosses: number of the current round, up to `repeatNum`. */
      num: 'int',
      repeatNum: 'int',
      /** The operator's configuration, as JSON. */
      cfg: 'lstring',
    },
  },
  hall: {
    /** The client never sends this call. */
    getOperationList: '',
  },
  client: {
    /** All running activities. The list replaces the previous one. */
    onGetOperationList: 'rows: OperationInfo[]',
    /** An activity has begun. */
    onAddOperation: 'row: OperationInfo',
    /** An activity has ended. */
    onDelOperation: 'id: int48',
  },
});

export type OperationRow = Struct<'OperationInfo'>;
