import type { Router } from 'express'
import type { PlatformContext } from '../context'

export function staffSupportSettings(_router: Router, _context: PlatformContext): void {}
