import type { Router } from 'express'
import type { PlatformContext } from '../context'

export function staffGifts(_router: Router, _context: PlatformContext): void {}
