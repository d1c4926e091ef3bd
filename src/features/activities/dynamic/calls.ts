import { calls, type Struct } from '#platform/core/remote/calls';

export const operationCalls = calls('Player', {
  structs: {
    OperationInfo: {
      id: 'int48',
      type: 'int',
      actId: 'int',
      name: 'string',
      /** Time in seconds on the server's clock. */
      startTime: 'uint',
      stopTime: 'uint',
      orderIndex: 'int',
      funcId: 'int',
      num: 'int',
      repeatNum: 'int',
      /** The operator's configuration, as JSON. */
      cfg: 'lstring',
    },
  },
  hall: { getOperationList: '' },
  client: {
    onGetOperationList: 'rows: OperationInfo[]',
    onAddOperation: 'row: OperationInfo',
    onDelOperation: 'id: int48',
  },
});

export type OperationRow = Struct<'OperationInfo'>;
