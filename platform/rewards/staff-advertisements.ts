import type { Router } from 'express'
import type { PlatformContext } from '../context'

export function staffAdvertisements(_router: Router, _context: PlatformContext): void {}
