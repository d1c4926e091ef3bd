/*
 * Opens the preview with a bare number as its parameter.
 */
import type { Openings } from '../index';

export const openings: Openings = { FestivalAttendancePreviewView: () => 75_211 };
