/*
 * Adds a single row, task 10001, to the `TaskDataNew` table.
 */
import { table } from './table';

export const tasks = table('TaskDataNew', [{ id: 10_001, name: '初入江湖' }]);
