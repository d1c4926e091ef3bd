// Importing an area is all it takes to have its answers.
import.meta.glob(['../**/*.ts', '!../index.ts', '!../core/**', '!../**/*.test.ts'], { eager: true });
